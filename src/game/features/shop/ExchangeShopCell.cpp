/*
 * Shows one exchange offer and keeps its daily limit up to date. The constructor builds the
 * controls once, and show() can then be called again and again to put another offer in the same
 * cell. The cell listens to the offer that it shows, and to no other.
 */
#include "game/features/shop/ExchangeShopCell.h"

#include "engine/base/Text.h"
#include "game/features/shop/ExchangeShopCellVO.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/cells/ItemGrid.h"

namespace game::shop
{

using namespace engine;

// Makes a slot for an item, to the left of the label with its name or count.
template<class Slot>
static cells::ItemGrid* slotBeside(const Control& label)
{
    constexpr float GAP = 8;
    auto* slot = label.parent()->make<Slot>(false, false);
    slot->showIconOnDeleted = true;
    slot->showItemCount = false;
    // The label's own position is the base, as both share a parent. For a label at x 100, a slot
    // 64 wide lands at 28. A slot lower than the label is centred on it; a taller one starts at
    // the label's top.
    slot->move(label.x() - GAP - slot->width(), label.y() + std::max(0.f, (label.height() - slot->height()) / 2));
    return slot;
}

ExchangeShopCell::ExchangeShopCell()
{
    buildOnce("itemExchangeComponent");
    _dest = slotBeside<cells::ItemGrid64>(*get("itemName"));
    _src = slotBeside<cells::ItemGrid24>(*get("needItemNumber"));
    get("vipLimit")->setVisible(false);
    // Reads _offer at the time of the tap, so the handler stays right when the cell changes its
    // offer.
    get<Button>("exchange")->triggered.add(this, [this](Button&) { signal.dispatch(ViewSignal::TYPE_SHOW_EXCHANGE_DIALOG, _offer); });
}

void ExchangeShopCell::show(ExchangeShopCellVO* offer)
{
    // Must come before _offer changes, or the old offer would go on calling showLimit(). It also
    // keeps a repeated show() of one offer from subscribing twice. The old offer must still exist
    // here.
    if (_offer) _offer->signal.remove(this, &ExchangeShopCell::showLimit);
    _offer = offer;
    setVisible(offer);
    if (!offer) return;
    offer->signal.add(this, &ExchangeShopCell::showLimit);
    _dest->setVo(offer->destItem);
    _src->setVo(offer->srcItem);
    write("itemName", text(std::string(offer->destItem->tbl->getName()), "×", offer->tbl->destItemNum));
    write("needItemNumber", text("×", offer->tbl->srcItemNum));
    get("vipRes")->setVisible(offer->tbl->showVip > 0);
    if (offer->tbl->showVip > 0) picture("vipRes", text("panels/itemExchange/limit", offer->tbl->showVip));
    showLimit();
}

void ExchangeShopCell::showLimit(int, const Payload&)
{
    // A limit of 0 or less means unlimited, so both labels are hidden. _offer is not null here,
    // because show() returns before this for null.
    for (const char* label : {"limitExplain", "limitValue"}) get(label)->setVisible(_offer->limit() > 0);
    write("limitValue", text(_offer->useCount(), "/", _offer->limit()));
}

}
