/*
 * Lets the player pick how many exchanges to make. The buttons, and changes of the offer while the
 * dialog is open, lead to setCount(), the one place that bounds the number and rewrites the
 * labels. The OK button sends the dialog itself, from which the receiver reads offer and count().
 */
#include "game/features/shop/ExchangeShopChooseCount.h"

#include "engine/base/Text.h"
#include "engine/display/Stage.h"
#include "game/features/shop/ExchangeShopCellVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::shop
{

using namespace engine;

ExchangeShopChooseCount::ExchangeShopChooseCount(ExchangeShopCellVO& shown) : offer(shown)
{
    keepContent();
    setSize(Stage::WIDTH, Stage::HEIGHT);
    buildDialog("chooseNumber");
    widgets::rewardSlot(*get("itemIcon"), false)->setVo(offer.destItem);
    widgets::rewardSlot(*get("scr.itemIcon"), false)->setVo(offer.srcItem);
    write("itemName", std::string(offer.destItem->tbl->getName()));
    auto* field = place<Box>("scr.input");
    field->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    // The number sits in a label, not an input, so it changes only through the step buttons and
    // the offer.
    _input = field->add(ui::ControlFactory::label(16, 0xffffff));
    for (const auto& [button, step] : {std::pair{"btnMinus10", -10}, {"btnMinus", -1}, {"btnPlus", 1}, {"btnPlus10", 10}})
        get<Button>(button)->triggered.add(this, [this, step = step](Button&) { setCount(_count + step); });
    for (const char* button : {"btnClose", "btnCancel"}) get<Button>(button)->triggered.add(this, [this](Button&) { removeFromParent(); });
    press("btnOk", ViewSignal::TYPE_BTN_EXCHANGE, this);
    // A count that is no longer possible falls back to 1, not to the new maximum: 5 chosen with 3
    // left gives 1. Otherwise the same count is set again to refresh the labels.
    shown.signal.add(this, [this](int, const Payload&) { setCount(_count > offer.highestCount() ? 1 : _count); });
    setCount(1);
}

void ExchangeShopChooseCount::setCount(int count)
{
    // The lower bound is applied last, so 1 wins even if highestCount() is 0 or negative. From 95,
    // a step of 10 stops at 99 at most.
    _count = std::max(std::min(count, offer.highestCount()), 1);
    _input->setText(StringFormatting::formatDigit(_count));
    // Widened before multiplying, as the cost of many exchanges might not fit an int.
    write("value", text("×", int64_t(offer.tbl->srcItemNum) * _count));
    write("itemNumber", text("拥有数量:", offer.destItem->itemCount()));
}

}
