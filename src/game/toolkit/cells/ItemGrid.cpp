/*
 * Shows a bag cell as a square slot with frame, icon, count, marks and tip. The slot only draws
 * what it is told; its mediator follows the cell's signal and decides what to show. setVo()
 * dispatches TYPE_DATA_CHANGE, on which the mediator moves its subscription to the new cell and
 * draws everything again. Later signals from the cell redraw all of it, or just the count or the
 * marks.
 */
#include "game/toolkit/cells/ItemGrid.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/tips/ItemTips.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/DigitalGroup.h"

namespace game::cells
{

using namespace engine;

ItemGrid::ItemGrid(float width, float height, bool showUpDown, bool showProfessionLimit)
    : showUpDown(showUpDown), showProfessionLimit(showProfessionLimit), _frame(make<ui::AsyncImage>()), _icon(make<ui::AsyncImage>())
{
    setSize(width, height);
    setTouchedAsOne(true);
}

void ItemGrid::setVo(BagVO* cell)
{
    // Stored before the dispatch, because the mediator reads vo() while handling it.
    _vo = cell;
    signal.dispatch(ViewSignal::TYPE_DATA_CHANGE);
}

void ItemGrid::setSize(float width, float height)
{
    // The slot stays square by the shorter side: 40 by 30 becomes 30 by 30.
    const float side = std::min(width, height);
    Box::setSize(side, side);
}

void ItemGrid::clearShow()
{
    _frame->clearShow();
    _icon->clearShow();
    updateItemCount(0);
    showUpDownArrow(false);
    showLimitFlag(false);
}

void ItemGrid::updateQuality(int quality)
{
    // Qualities above 6 share picture 6.
    if (showQuality) _frame->setTextureByIndex(text("commons/newothers/img_", std::min(quality, 6)));
}

void ItemGrid::updateIcon(const std::string& icon)
{
    if (icon.empty())
        _icon->clearShow();
    else
        _icon->setTextureByIndex("items/" + icon + ".png");
}

void ItemGrid::updateItemCount(int count)
{
    // A single item shows no number. The digits are made when first needed and only hidden
    // afterwards.
    const bool shown = showItemCount && count >= 2;
    if (shown && !_count) _count = make<ui::DigitalGroup>(8, 12, 2);
    if (shown) _count->updateDigital(text(count), ui::DigitalGroup::NONE, "num_8_");
    if (_count) _count->setVisible(shown);
}

void ItemGrid::showMark(ui::AsyncImage*& mark, const char* picture, bool show)
{
    // The picture is created at the first request to show it and stored through the reference in
    // the caller's member. A request to hide never creates one.
    if (show && !mark) {
        mark = make<ui::AsyncImage>();
        mark->setTextureByIndex(picture);
    }
    if (mark) mark->setVisible(show);
}

void ItemGrid::showUpDownArrow(bool show)
{
    showMark(_arrow, "commons/others/arrow1", show && showUpDown);
}

void ItemGrid::showLimitFlag(bool show)
{
    showMark(_limit, "commons/others/unequiped", show && showProfessionLimit);
}

void ItemGrid::initTips(BagVO* cell)
{
    const auto item = cell ? cell->share() : nullptr;
    // The item must not be null here, as an expired _tipItem also locks to null and would pass as
    // the same item.
    if (showTips && _tips && item && item == _tipItem.lock()) return _tips->setData(cell); // keeps the tip, which may be open
    _tipItem = item;
    _tips = showTips && cell ? tips::itemTips(this, *cell) : nullptr;
}

void ItemGrid::arrange()
{
    Box::arrange();
    _frame->setSize(width(), height());
    _icon->setSize(width(), height());
    // Marks take at most half the slot and are never enlarged: in a slot of 60, a mark of 32 gets
    // the scale 30/32. One without a width yet is left out, which also avoids dividing by zero.
    for (Control* mark : {static_cast<Control*>(_arrow), static_cast<Control*>(_limit)})
        if (mark && mark->width() > 0) mark->setScale(std::min(1.f, width() / 2 / mark->width())); // small slots have small marks
    const float rim = std::round(width() / 20);
    // Uses the scale set above, so it has to come second. In the slot of 60 the rim is 3, and an
    // arrow 30 wide after scaling starts at x 27.
    for (Control* corner : {static_cast<Control*>(_arrow), static_cast<Control*>(_count)})
        if (corner) corner->move(width() - rim - corner->width() * corner->scaleX(), height() - rim - corner->height() * corner->scaleY());
}

void ItemGridMediator::initialize()
{
    // A cell set before the mediator existed was announced without a listener, so it is picked up
    // here.
    if (view->vo()) follow();
}

void ItemGridMediator::onView(int code, const Payload&)
{
    if (code == ViewSignal::TYPE_DATA_CHANGE) follow();
}

void ItemGridMediator::follow()
{
    // Drops the slot's subscriptions to the former cell, or that cell would still cause redraws.
    if (_followed) _followed->signal.removeAll(view);
    _followed = view->vo();
    // The slot owns the subscription, as this mediator may outlive it.
    if (_followed) _followed->signal.add(view, [this](int code, const Payload& payload) { onCell(code, payload); });
    draw();
}

void ItemGridMediator::onCell(int code, const Payload& payload)
{
    if (!payload.is<BagVO>()) return;
    const BagVO& cell = *payload.as<BagVO>();
    switch (code) {
    case VOSignal::TYPE_BAG_ITEM_CHANGE: draw(); break;
    case VOSignal::TYPE_ITEM_COUNT: view->updateItemCount(cell.itemCount()); break;
    case VOSignal::TYPE_BAG_ITEM_RE_RATING: mark(cell); break;
    }
}

void ItemGridMediator::draw()
{
    BagVO* cell = view->vo();
    // Starts from a blank slot, since the steps below may stop early and would leave parts of the
    // former cell.
    view->clearShow();
    view->initTips(cell);
    if (!cell) return;
    view->updateItemCount(cell->itemCount());
    // An emptied cell keeps its type, so its icon can still be drawn where the slot asks for that.
    if (cell->empty() && !view->showIconOnDeleted) return;
    view->updateQuality(cell->quality() ? cell->quality() : cell->tbl->getQuality()); // a cell that never held an item has none
    view->updateIcon(cell->tbl->getIcon());
    mark(*cell);
}

void ItemGridMediator::mark(const BagVO& cell)
{
    const ItemVO* item = cell.item();
    if (!item || cell.type() != ItemType::ITEM_TYPE_PLAYER) return;
    const int owner = cell.tbl->getProfession();
    // The slot's own profession goes first, then the one the player uses; with neither it is 0.
    const int wearer = view->profession || !_player->useProf() ? view->profession : _player->useProf()->profession;
    // An item whose table names no profession fits everyone.
    const bool fits = !owner || owner == wearer;
    player::ProfessionEquipmentVO* places = _player->equipment(wearer);
    const BagVO* worn = places ? places->getEquipItemByPos(item->pos()) : nullptr;
    // The arrow marks an improvement: a fitting item not in use, whose place is empty or holds a
    // lower gear score. Without a known place there is no arrow.
    view->showUpDownArrow(fits && !item->inUse && worn && (worn->empty() || item->gearScore() > worn->gearScore()));
    // The flag also covers the level: a fitting item of level 30 is flagged for a player of level
    // 25, and may carry the arrow as well.
    view->showLimitFlag(!fits || cell.level() > _player->expValue.level());
}

}
