/*
 * Carries presses from a lottery screen to its model, and the model's signals back to the screen.
 * A draw button leads to buy(); the animation begins only when the model answers with its start
 * code, and cancel or failed tells the screen that no result will come. Closing the screen and
 * opening the recharge panel are both refused during a draw.
 */
#include "game/features/lottery/LotteryMediator.h"

#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::lottery
{

using namespace engine;

static constexpr int DO_NEXT = guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT;

void LotteryMediator::initialize()
{
    _signal->add(this, &LotteryMediator::onLottery);
    // The strip shows diamonds and tickets together, so a change of either redraws it.
    for (VOBase* held : std::initializer_list<VOBase*>{_money, &_model.ticket()})
        held->signal.add(this, [this](int, const Payload&) { updateStrip(); });
}

void LotteryMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    // The currency strip is first filled here, since its controls exist only once the screen is
    // built.
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->showCurrencies(*_cells->getItemDia(), _model.ticket()); return updateStrip();
    case ViewSignal::TYPE_START_SHOW:
    case ViewSignal::TYPE_LUCKY_COMPLETE:
    case ViewSignal::TYPE_DEEP_SEA_COMPLETE: return _guide->doSignal(DO_NEXT);
    case ViewSignal::TYPE_BTN_GET: return _model.buy(payload.integer());
    case ViewSignal::TYPE_SHOW_GET_ITEM: return _gains->flyGetItem(Record::list({payload}));
    case ViewSignal::TYPE_BTN_DIAMOND:
        if (mayLeave()) _panels->open(ui::UILayerSignal::TYPE_SHOW_RECHARGE);
        return;
    case ViewSignal::TYPE_BTN_CLOSE:
        if (!mayLeave()) return;
        _panels->close(_panel);
        return _guide->doSignal(DO_NEXT);
    }
}

void LotteryMediator::onLottery(int code, const Payload&)
{
    // The codes differ from lottery to lottery, so they are compared with the model's rules.
    // Success is not handled here: a derived mediator has to pass the result to its own screen.
    if (code == _model.rules.start) view->startTreasue();
    if (code == _model.rules.cancel) view->cancelBuy();
    if (code == _model.rules.failed) view->failBuy();
}

void LotteryMediator::updateStrip()
{
    view->updateWealthAndMaterial(_money->diamonds(), _model.tickets());
}

bool LotteryMediator::mayLeave()
{
    if (view->bTreasuing()) _flyWords->toast("正在执行指令,请稍后!");
    return !view->bTreasuing();
}

}
