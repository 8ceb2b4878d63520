/*
 * Creates the tips for a bag cell and fills them with the texts the cell carries. itemTips chooses
 * the class by the cell's type; createTips lays out the parts, and updateData writes into those
 * parts each time. The mediator has the formatting model update the cell's texts before the view
 * reads them, and switches the ranges on while Ctrl is held.
 */
#include "game/toolkit/tips/ItemTips.h"

#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/ItemType.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/tips/ItemTipsFormattingModel.h"
#include "game/toolkit/tips/ItemTipsVO.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::tips
{

using namespace engine;
using ui::ControlFactory;

static constexpr float PLAYER_WIDTH = 300, GOODS_WIDTH = 256, RIM = 20;

// Returns an empty pointer for a type not listed here, so the caller has to test the result.
ui::TipsPtr itemTips(DisplayObject* target, BagVO& cell)
{
    ui::TipsPtr tips;
    switch (cell.type()) {
    case ItemType::ITEM_TYPE_PLAYER:
        if (cell.empty()) return tips; // attributes are rolled for each piece: without an item there is nothing to show
        tips = ui::TipsPtr(std::make_unique<ItemTipsPlayer>());
        break;
    case ItemType::ITEM_TYPE_HERO: tips = ui::TipsPtr(std::make_unique<ItemTipsHero>()); break;
    case ItemType::ITEM_TYPE_CONSUME: tips = ui::TipsPtr(std::make_unique<ItemTipsConsume>()); break;
    case ItemType::ITEM_TYPE_RUNE: tips = ui::TipsPtr(std::make_unique<ItemTipsRune>()); break;
    default: return tips;
    }
    tips->setTarget(target);
    tips->setData(&cell);
    return tips;
}

static Label* addLabel(Box& panel, const Padding& padding = {})
{
    Label* label = panel.add(ControlFactory::labelFactory());
    label->setPadding(padding);
    return label;
}

static void addRule(Box& panel)
{
    panel.add(ControlFactory::horizontalSeparate(220, 0.4f));
}

template<class T>
static T* addWide(Box& panel) // fills the width, so that the part begins at the left
{
    T* part = panel.make<T>();
    // The rim comes off both sides: a panel 300 wide leaves 260, one 256 wide leaves 216. The
    // panel therefore needs its width before parts are added.
    part->setWidth(panel.width() - 2 * RIM);
    return part;
}

static Label* addText(Box& panel, const Padding& padding = {}) // wraps
{
    Label* label = addLabel(panel, padding);
    label->setWordWrap(true);
    label->setWidth(panel.width() - 2 * RIM);
    return label;
}

// Used for the item itself and for the worn one beside it, so both show the same rows in the same
// order. The result only points at the parts; the panel holds them.
ItemTipsPlayer::Piece ItemTipsPlayer::build(Box& panel)
{
    Piece p{};
    p.inUse = addLabel(panel, {.top = 10});
    addRule(panel);
    p.name = addLabel(panel, {1, 1, 1, 1});
    addRule(panel);
    p.category = addWide<ItemTipsCategory>(panel);
    addRule(panel);
    p.attribute = addWide<ItemTipsAttribute>(panel);
    addRule(panel);
    p.desc = addText(panel);
    return p;
}

void ItemTipsPlayer::createTips()
{
    createDefaultPrimary(PLAYER_WIDTH);
    _piece = build(*_tipsPrimary);
    // The worn item's panel gets the same 15 from its layout's padding instead.
    _piece.desc->setPadding({.bottom = 15});
}

void ItemTipsPlayer::fill(const Piece& piece, const BagVO& cell, bool ranges)
{
    // Without texts of the player kind the cast gives null, and the parts keep what they showed
    // before.
    const auto* tips = dynamic_cast<const ItemTipsPlayerVO*>(cell.tips.get());
    if (!tips) return;
    piece.inUse->setText(tips->strInUse);
    piece.name->setText(tips->strName);
    piece.category->updateData(cell);
    piece.attribute->updateData(cell, ranges);
    piece.desc->setText(tips->strDesc);
}

void ItemTipsPlayer::updateData(bool ranges)
{
    const BagVO* cell = data().as<BagVO>();
    if (!cell) return;
    fill(_piece, *cell, ranges);
    const BagVO* worn = cell->compareItem.get();
    // The second panel is built when a worn item first turns up and is reused afterwards, so its
    // parts exist whenever `worn` is set below.
    if (worn && !_secondary) {
        _secondary = add(std::make_unique<Box>(), 0);
        _secondary->setLayout({.kind = Layout::COLUMN, .gap = 6, .padding = {.bottom = 15}, .align = Align::CENTRE});
        _secondary->setBackground(ui::CindralImageFactory::createScale9Image("commons/newothers/bg_tips", {}));
        // Has to come before build(), which derives the widths of the parts from the panel's.
        _secondary->setWidth(PLAYER_WIDTH);
        _worn = build(*_secondary);
    }
    // With nothing to compare, the panel is hidden and also taken out of the layout, but kept for
    // the next time.
    if (_secondary) {
        _secondary->setVisible(worn);
        _secondary->setInLayout(worn);
    }
    if (worn) fill(_worn, *worn, ranges);
}

void ItemTipsGoods::createTips()
{
    createDefaultPrimary(GOODS_WIDTH);
    Box& panel = *_tipsPrimary;
    addLabel(panel, {.top = 10})->setText(HTMLFormatting::spanNode(_title, "f14_#ffffff_ld4"));
    addRule(panel);
    _category = addWide<ItemTipsCategory>(panel);
    addRule(panel);
    // The attributes and the rule below them share a box, so that updateData can hide both at
    // once.
    _attributes = addWide<Box>(panel);
    _attributes->setLayout({.kind = Layout::COLUMN, .gap = 6, .align = Align::CENTRE});
    _attribute = _attributes->make<ItemTipsAttribute>();
    _attribute->setWidth(_attributes->width());
    addRule(*_attributes);
    _desc = addText(panel, {.bottom = 15});
}

// The flag is ignored: pressing Ctrl only fills these tips again with the same content.
void ItemTipsGoods::updateData(bool)
{
    const BagVO* cell = data().as<BagVO>();
    const auto* tips = cell ? dynamic_cast<const ItemTipsVO*>(cell->tips.get()) : nullptr;
    if (!tips) return;
    _category->updateData(*cell);
    _attribute->updateData(*cell);
    // Read after the part has been updated, since its new text decides whether the box shows. An
    // item without attributes thus leaves no stray rule.
    _attributes->setVisible(!_attribute->text().empty());
    _attributes->setInLayout(_attributes->visible());
    _desc->setText(tips->strDesc);
}

void ItemTipsMediator::initialize()
{
    fill();
}

// Ctrl only redraws from the texts at hand; a change of data goes through fill(), which updates
// them first.
void ItemTipsMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_DATA_CHANGE: fill(); break;
    case ViewSignal::TYPE_CTRL_DOWN: view->updateData(true); break;
    case ViewSignal::TYPE_CTRL_UP: view->updateData(false); break;
    }
}

// The order matters: updateData reads the texts kept on the cell, so the model has to update them
// beforehand. Nothing happens if the view holds no bag cell.
void ItemTipsMediator::fill()
{
    if (!view->data().is<BagVO>()) return;
    _texts->updateItemTips(view->data().as<BagVO>());
    view->updateData();
}

}
