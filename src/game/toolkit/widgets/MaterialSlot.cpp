/*
 * Shows one price in a slot and keeps it current. The three setters all end in bind(), which
 * stores the kind and the need, gives the cell to the grid and subscribes to whatever holds the
 * amount; each change there calls draw(). draw() derives the texts and the visibility of mask and
 * plus from have() and isShort(), and a tap on the plus runs getMore().
 */
#include "game/toolkit/widgets/MaterialSlot.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::widgets
{

using namespace engine;

// Tries the names in order and takes the first control that also has type T; one with the right
// name but another type is passed over. Null if none fits.
template<class T>
static T* firstOf(const Control& box, std::initializer_list<const char*> names)
{
    for (const char* name : names)
        if (T* found = dynamic_cast<T*>(ui::CindralUIParser::getControlByName(&box, name))) return found;
    return nullptr;
}

MaterialSlot* MaterialSlot::in(Control& box, Count count, Control* item)
{
    Control& place = item ? *item : box;
    ui::ControlFactory::disposeBackground(place);
    // Index 0 puts the slot beneath the mask and plus that the box already holds. The parent owns
    // it, so the returned pointer must not outlive the box.
    return place.add(std::make_unique<MaterialSlot>(box, count, item), 0);
}

MaterialSlot::MaterialSlot(Control& box, Count count, const Control* item)
    : _box(box),
      _mask(firstOf<Control>(box, {"scr1"})),
      _plus(firstOf<Control>(box, {"scr2"})),
      _name(firstOf<Label>(box, {"itemName", "name"})),
      _count(firstOf<Label>(box, {"itemNum", "itemCount", "count", "equip1", "lblnum1"})),
      _countFormat(count)
{
    // The slot takes the size of the item's own control, else of the mask, which covers the item,
    // else of the whole box.
    const Control& place = item ? *item : _mask ? *_mask : box;
    _grid = make<cells::ItemGridAuto>(place.width(), place.height(), false, false);
    setSize(_grid->width(), _grid->height());
    _grid->showIconOnDeleted = true;
    // With a count label in the layout the grid hides its own number, or the amount would appear
    // twice.
    _grid->showItemCount = !_count;
    if (_mask) _mask->setTouchable(false); // the item's tip opens through it
    if (_plus) onTap(*_plus, this, [this] { getMore(); });
    draw();
}

void MaterialSlot::setItem(BagVO* cell, double need)
{
    bind(ITEM, cell, need);
}

void MaterialSlot::setSilver(double need)
{
    bind(SILVER, Injector::current().get<BagCells>().getItemCoin(), need);
}

void MaterialSlot::setLocked()
{
    bind(LOCKED, nullptr, 0);
}

void MaterialSlot::setOffered(bool offer, bool evenWithEnough)
{
    _offersMore = offer;
    _evenWithEnough = evenWithEnough;
    draw();
}

BagVO* MaterialSlot::cell() const
{
    return _grid->vo();
}

void MaterialSlot::bind(Kind kind, BagVO* cell, double need)
{
    _kind = kind;
    _need = need;
    // The cell is kept in the grid alone, and cell() reads it from there. The same cell is not set
    // again, so a new need for it just redraws the texts and marks.
    if (cell != _grid->vo()) _grid->setVo(cell);
    if (kind == LOCKED)
        ui::ControlFactory::setPicture(*this, "commons/others/lockclose");
    else if (!cell)
        ui::ControlFactory::setPicture(*this, "commons/newothers/img_0");
    else
        setBackground(nullptr);

    // The former source is dropped first; otherwise a reused slot would go on redrawing for an
    // item it no longer shows.
    _following.endCallbacks();
    // Silver is counted in MoneyVO, not in the coin's cell, which serves for icon and name; hence
    // it is MoneyVO that is followed.
    VOBase* source = kind == SILVER ? static_cast<VOBase*>(&Injector::current().get<MoneyVO>()) : cell;
    if (source) source->signal.add(&_following, [this](int, const Payload&) { draw(); });
    draw();
}

double MaterialSlot::have() const
{
    if (_kind == SILVER) return Injector::current().get<MoneyVO>().sliverCoin();
    return cell() ? cell()->itemCount() : 0;
}

bool MaterialSlot::isShort() const
{
    // An item's need is at least 1 here: with none owned and a need of 0, 0 < 1 is short. Silver
    // keeps its need, so 0 of 0 is enough.
    return _kind != LOCKED && have() < (_kind == SILVER ? _need : std::max(_need, 1.));
}

std::string MaterialSlot::countText() const
{
    using F = StringFormatting;
    if (_kind == LOCKED) return {};
    // STARRED and TWO_DIGITS make no difference to silver; BRIEF merely passes 1 instead of 2 for
    // the need.
    if (_kind == SILVER) return F::formatNumber2a(have(), 2) + "/" + F::formatNumber2a(_need, _countFormat == BRIEF ? 1 : 2);
    if (_countFormat == BRIEF) return text(F::formatNumber2a(have(), 2), "/", _need);
    return _countFormat != PLAIN && have() >= (_countFormat == STARRED ? 1000 : 100) ? text("*/", _need) : text(have(), "/", _need);
}

void MaterialSlot::draw()
{
    // Either mark may be missing from the layout. Both need the offer to be on, and then a
    // shortage unless _evenWithEnough is set.
    for (Control* mark : {_mask, _plus})
        if (mark) mark->setVisible(_offersMore && (_evenWithEnough || isShort()));
    if (_name) _name->setText(cell() ? std::string(cell()->tbl->getName()) : "");
    if (_count) _count->setText(countText());
}

void MaterialSlot::getMore()
{
    // A locked slot and one without an item have no cell, so there is nothing to buy.
    if (!cell()) return;
    Injector& injector = Injector::current();
    if (_kind == SILVER) return injector.get<ui::UILayerSignal>().open(ui::UILayerSignal::TYPE_SHOW_BUY_COIN);
    injector.get<QuickBuySignal>().offer(cell()->typeId());
}

}
