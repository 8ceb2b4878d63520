/*
 * Runs the temple of faith screen: its ranking lists, the start of a fight and the purchase of
 * attempts. initialize() loads the day's data, subscribes and then requests both lists, so the
 * replies find their listeners in place. Starting and buying each check their conditions here
 * before anything is sent. Every failed start passes through refused(), which makes the start
 * button usable again.
 */
#include "game/features/trials/TemplePrepareMediator.h"

#include "engine/base/Text.h"
#include "game/features/trials/TempleSignal.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/PurchaseModel.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/InstType.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/waiting/FightStarter.h"
#include "game/toolkit/widgets/Alerts.h"

namespace game::trials
{

using namespace engine;
using guide::GuideCmdSignal;
using network::GatewayReqSignal;
using widgets::Alerts;

void TemplePrepareMediator::initialize()
{
    _signal->add(this, &TemplePrepareMediator::onTemple);
    _model->initBossInfo();
    // A change in either list redraws the one selected at that moment, so a late reply does not
    // switch the player's view.
    for (const char* name : {InstType::FAITH_TEMPLE, InstType::FAITH_TEMPLE_CROSS})
        _ranks->getStoreByType(name)->signal.add(this, [this](int, const Payload&) { showRank(view->ranking().switchRank()); });
    _player->instInfoLst->signal.add(this, [this](int, const Payload&) { view->updateRemainder(attempts()); });
    _requests->send(GatewayReqSignal::TYPE_REQUEST_RANK, {InstType::FAITH_TEMPLE, 1, 50});
    _requests->send(GatewayReqSignal::TYPE_REQUEST_CROSS_RANK, {InstType::FAITH_TEMPLE_CROSS, 1, 100});
}

void TemplePrepareMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->updateBossInfo(_model->bossInfo);
        view->updateRemainder(attempts());
        showLists();
        break;
    case ViewSignal::TYPE_BTN_SWITCH_RANK: showRank(TempleRankingList::Selection(payload.integer())); break;
    case ViewSignal::TYPE_CONDITION_NOT_MET: _flyWords->toast(payload.text()); break;
    case ViewSignal::TYPE_BTN_START: start(); break;
    case ViewSignal::TYPE_BTN_PLUS: buy(); break;
    case ViewSignal::TYPE_BTN_CLOSE:
        _panels->close(ui::UILayerSignal::TYPE_SHOW_TEMPLE_FAITH);
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        break;
    }
}

void TemplePrepareMediator::onTemple(int code, const Payload&)
{
    if (code == TempleSignal::TYPE_HAVE_CROSS || code == TempleSignal::TYPE_CAN_NOT_CROSS) showLists();
}

void TemplePrepareMediator::showLists()
{
    view->ranking().offerSwitch(_model->hasCross);
    // The cross-server list is preferred as soon as it is known to exist. This also replaces a
    // choice the player made before the answer came.
    showRank(_model->hasCross ? TempleRankingList::CROSS : TempleRankingList::LOCAL);
}

void TemplePrepareMediator::showRank(TempleRankingList::Selection selection)
{
    const ranks::RankingListVO& local = *_ranks->getStoreByType(InstType::FAITH_TEMPLE);
    view->ranking().updateRank(selection,
                               selection == TempleRankingList::LOCAL ? local : *_ranks->getStoreByType(InstType::FAITH_TEMPLE_CROSS));
    // The rewards follow the local list even while the cross-server one is shown.
    view->ranking().updateReward(_model->vecReward, local);
}

const player::InstanceVO* TemplePrepareMediator::record() const
{
    // Looked up anew on each call instead of being kept; null means that there is no record, which
    // attempts() counts as 0.
    return _player->instInfoLst->getInstance(InstType::FAITH_TEMPLE_ID);
}

int TemplePrepareMediator::attempts() const
{
    return record() ? record()->leftTickets : 0;
}

// Returns the first reason against a fight, or null if there is none. The order matters: outside
// the opening hours a player without attempts is told about the hours.
const char* TemplePrepareMediator::refusal() const
{
    if (_fights->awaitsBattle()) return nullptr; // FightStarter::start() refuses, and says why
    if (!_model->isOpen()) return "非活动时间";
    if (_player->expValue.level() < InstType::FAITH_TEMPLE_LEVEL) return "等级70级开启";
    return attempts() > 0 ? nullptr : "挑战次数已经用完";
}

void TemplePrepareMediator::start()
{
    if (const char* why = refusal()) {
        _flyWords->toast(why);
        refused();
    } else if (_fights->start(GatewayReqSignal::TYPE_FAITH_START, {}, {this, &TemplePrepareMediator::refused})) {
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
    } else {
        // A start that fails at once gets the same treatment as one refused later through the
        // callback.
        refused();
    }
}

void TemplePrepareMediator::refused()
{
    view->enableStart();
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

double TemplePrepareMediator::priceOf(double purchase)
{
    // The first two purchases cost 1 * (25 + 25) = 50 each, the third 2 * (25 + 25) = 100, and the
    // fourth 2 * (25 + 50) = 150.
    return std::ceil(purchase / 2) * (25 + 25 * std::ceil(purchase / 3));
}

// `agreed` is the price that the player has already accepted. The button calls without one, and
// the dialog's callback calls again with the price it showed, which repeats all checks on current
// data.
void TemplePrepareMediator::buy(double agreed)
{
    const auto note = [](const std::string& words) { return HTMLFormatting::pNode(words, "f16_#931101_ld6_fwb_tac_ls1"); };
    const int vip = _player->vip->vip();
    // A missing record counts as no purchase, and a negative count as 0.
    const int bought = _purchases->countToday(GatewayReqSignal::TYPE_BUY_INSTANCE_TICKETS, record() ? std::max(record()->buyCount, 0) : 0);
    const int64_t left = int64_t(Injector::current().get<tables::StcVIPDetailModel>().getVipDetail(vip)->buyCount_InsFaithTemple) - bought;
    // The price is that of the next purchase, hence the 1 on top of those already made.
    const double price = priceOf(bought + 1.0);

    // VIP level 0 gets a hint on how to reach level 1; from there on, a used-up allowance leads to
    // the offer to recharge.
    if (left <= 0 && vip == 0)
        return AlertMsg::show(Alerts::paragraph("VIP等级达到1的玩家才能使用此功能!") + note("&lt;注:等级达到70级自动升至VIP1&gt;"));
    if (left <= 0) return Alerts::offerRecharge("今日购买次数已用完,提高VIP等级可购买更多挑战次数.");
    if (_player->money->diamonds() < price) return Alerts::offerRecharge(text("当前拥有的钻石不足", price, ",无法完成购买."));
    // Sends only if the price has not risen since it was accepted. If 50 was accepted for the
    // second purchase but two are counted by now, the price is 100 and the dialog asks again.
    if (price <= agreed) return _requests->send(GatewayReqSignal::TYPE_BUY_INSTANCE_TICKETS, {InstType::FAITH_TEMPLE});
    AlertMsg::show(Alerts::paragraph(text("购买挑战次数x5,需要消耗", price, "钻石,是否继续?")) +
                       note(text("(今日剩余购买次数:", left, "次)")),
                   {this, [this, price](bool) { buy(price); }});
}

}
