/*
 * Links the farm screen to the farm's data and runs the purchase of quick runs. When the screen
 * reaches the stage, open() brings the shared model up to date and hands its slots and clock to
 * the view, which then follows them by itself; battle starts and ends, map changes and kills
 * arrive through the signals joined in initialize(). A quick run passes through requestQuickFarm()
 * twice: the first pass asks the player, and the second, started by the answer, carries the agreed
 * price and sends the request.
 */
#include "game/features/farm/FarmMediator.h"

#include "engine/base/Text.h"
#include "game/features/farm/BattleFarmModel.h"
#include "game/features/farm/FarmModel.h"
#include "game/features/farm/FarmSignal.h"
#include "game/features/farm/QuickRun.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/PurchaseModel.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/Alerts.h"

namespace game::farm
{

using namespace engine;
using guide::GuideCmdSignal;
using ui::UILayerSignal;

void FarmMediator::initialize()
{
    _signal->add(this, &FarmMediator::onFarm);
    _player->signal.add(this, [this](int code, const Payload&) {
        if (code != VOSignal::TYPE_MAP_CHANGE) return;
        // This also stores the new area in the shared efficiency record, so it has to run before
        // the detail panel reads that record.
        showMap();
        view->detail().updateEfficiency(_model->loop->efficiencyVO);
    });
    _dots->add(this, [this](int code, const Payload& shows) {
        // A signal without a payload counts as a wish to show the dot.
        if (code == ShowNewSignal::TYPE_NEW_CHAT) view->chatBtnShowDot(shows.isNothing() || shows.truth());
    });
    _kills->signal.add(this, [this](int, const Payload&) { view->detail().setKillNums(*_kills); });
}

void FarmMediator::onView(int code, const Payload&)
{
    FightEfficiencyVO& efficiency = _model->loop->efficiencyVO;
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: open(); break;
    case ViewSignal::TYPE_START_SHOW: _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); break;
    case ViewSignal::TYPE_BTN_CLOSE:
        _panels->close(UILayerSignal::TYPE_SHOW_FARM);
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        break;
    case ViewSignal::TYPE_BTN_CHANGE: _panels->open(UILayerSignal::TYPE_SHOW_CHANGE_TEAM); break;
    case ViewSignal::TYPE_BTN_CHAT: _panels->open(UILayerSignal::TYPE_SHOW_CHAT); break;
    case ViewSignal::TYPE_BTN_QUICK: requestQuickFarm(true); break;
    case ViewSignal::TYPE_BTN_ARROW_LEFT:
        // The figures are followed from this press until the right arrow is pressed; the update
        // below catches up on battles counted in between.
        efficiency.signal.add(this, &FarmMediator::onEfficiency);
        view->detail().updateEfficiency(efficiency);
        break;
    case ViewSignal::TYPE_BTN_ARROW_RIGHT: efficiency.signal.remove(this, &FarmMediator::onEfficiency); break;
    }
}

void FarmMediator::onFarm(int code, const Payload&)
{
    switch (code) {
    case FarmSignal::TYPE_BATTLE_START: view->battleStart(); break;
    case FarmSignal::TYPE_BATTLE_FINISHED: view->battleFinished(); break;
    // The request comes from the button of the quick run dialog, which is open already, so it is
    // not opened again.
    case FarmSignal::TYPE_QUICK_FARM: requestQuickFarm(false); break;
    }
}

void FarmMediator::onEfficiency(int, const Payload& efficiency)
{
    view->detail().updateEfficiency(*efficiency.as<FightEfficiencyVO>());
}

void FarmMediator::open()
{
    _model->findNextMap();
    // Seats the fighters before the slots go to the view, so that the cards are first drawn with
    // the current team.
    _model->refresh();
    showMap();
    view->detail().setKillNums(*_kills);
    view->setMonster(_model->monster);
    // The view numbers its boxes in order of arrival: the player gets selfInfo.pos1, the four
    // heroes pos2 to pos5.
    view->addFighter(_model->lord);
    for (battle::FarmVO& hero : _model->team) view->addFighter(hero);
    view->setBattleTime(_model->loop->getBattleTimeVO());
}

void FarmMediator::showMap()
{
    const auto map = _maps->getAreaDataVO(_player->mapId());
    _model->loop->efficiencyVO.tblArea = map;
    view->showMap(*map);
}

static std::string paragraph(const std::string& text)
{
    return HTMLFormatting::pNode(text, "f18_#19e119_tac_ld2");
}

static void offerRecharge(const std::string& text, const std::string& whileClosed)
{
    widgets::Alerts::offerRechargeHtml(paragraph(text) + paragraph("是否前往充值?"), paragraph(whileClosed));
}

void FarmMediator::requestQuickFarm(bool show, int agreed)
{
    const int64_t used = _purchases->countToday(network::GatewayReqSignal::TYPE_QUICK_FARM, _player->counts->usedQuickFarm);
    const int64_t left = _player->vip->tbl->quickFarmTickets - used;
    if (left <= 0 && _player->vip->vip() == 0)
        return AlertMsg::show(paragraph("VIP等级达到1的玩家才能使用此功能!") + paragraph("&lt;注:等级达到70级自动升至VIP1&gt;"));
    if (left <= 0) return offerRecharge("今日使用次数已满,提高VIP等级可获得更多使用次数", "今日使用次数已满");

    // The price depends on which run of the day comes next: after 2 used runs this looks up run 3.
    const QuickRun run = QuickRun::of(used + 1, *_runs);
    // Checked ahead of the question, and again after the answer, since the whole method runs anew
    // with the balance of that moment.
    if (_player->money->diamonds() < run.price) {
        const std::string tooFew = text("当前拥有的钻石不足", run.price, ",无法进行快速战斗.");
        return offerRecharge(tooFew, tooFew);
    }
    // The default of -1 makes even a free run ask, as 0 > -1. If the player agreed to 20 and the
    // price has become 40 by the answer, the question comes again; a lower price goes through.
    if (run.price > agreed) {
        const std::string question = text("快速战斗", run.hours, "小时,需要消耗", run.price, "钻石,是否继续?");
        return AlertMsg::show(paragraph(question) + paragraph(text("(今日剩余:", left, "次)")),
                              {this, [this, show, price = run.price](bool) { requestQuickFarm(show, price); }});
    }
    _model->quickFarmVO.clear();
    _requests->send(network::GatewayReqSignal::TYPE_QUICK_FARM);
    // The dialog is opened ahead of the dispatch, because its mediator answers that signal by
    // showing the waiting text.
    if (show) _panels->open(UILayerSignal::TYPE_SHOW_QUICK_FARM);
    _signal->dispatch(FarmSignal::TYPE_QUICK_FARM_SENT);
}

}
