/*
 * Keeps one record for each gift id, fills it from the server's pushes, and derives the first
 * recharge button and the reminder dots from the states. Pushes schedule the checks through
 * checkSoon(), whereas a change of VIP level runs checkVipReward() at once. claim() changes no
 * state itself: it checks the limits before sending, and the new state arrives later through
 * take().
 */
#include "game/mirror/gifts/GiftModel.h"

#include "game/mirror/gifts/GiftLimits.h"
#include "game/mirror/gifts/GiftSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/TipTables.h"

namespace game::gifts
{

using namespace engine;
using tables::StcGiftModel;

void GiftModel::initialize()
{
    _player->vip->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_VIP) checkVipReward();
    });
}

GiftVO& GiftModel::getGiftVOByID(const std::string& id)
{
    // A std::map does not move its entries, so the references returned here stay valid as more
    // gifts are added.
    return _gifts.try_emplace(id, _rows->getItem(id)).first->second;
}

int GiftModel::getGitfStatByGiftID(const std::string& id) const
{
    const auto gift = _gifts.find(id);
    return gift == _gifts.end() || gift->second.stat() == GiftVO::UNKNOWN ? 0 : gift->second.stat();
}

void GiftModel::claim(const GiftVO& gift, Callback<> granted)
{
    if (!gift.tbl) return;
    const std::string refusal = checkGetLimit(*gift.tbl, *_player);
    if (!refusal.empty()) return _session->dispatch(network::SessionSignal::TYPE_SHOW_NOTICE, refusal);
    _requests->send(network::GatewayReqSignal::TYPE_GET_GIFT, {gift.tbl->id}, {this, [granted](const Record&) { granted(); }});
}

GiftVO& GiftModel::take(const Record& record)
{
    GiftVO& gift = getGiftVOByID(std::to_string(record["giftId"].integer()));
    gift.parse(record);
    return gift;
}

void GiftModel::giftInit(const Record& gifts)
{
    for (const Record& record : gifts.items()) take(record);
    checkSoon();
    _signal->dispatch(GiftSignal::TYPE_GIFT_INIT);
}

void GiftModel::giftGet(const Record& gift)
{
    // The check may be scheduled before take() because it runs 100 ms later, when the new state
    // has been stored.
    checkSoon();
    _signal->dispatch(GiftSignal::TYPE_GIFT_STAT_CHANGE, &take(gift));
}

void GiftModel::checkSoon()
{
    _checks.after(Milliseconds(100), [this] {
        checkFirstRecharge();
        checkVipReward();
    });
}

void GiftModel::checkFirstRecharge()
{
    if (tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE)) return;
    // stat is read directly, so a gift still UNKNOWN does not count as waiting;
    // getGitfStatByGiftID() would turn it into 0. Once the player has paid, the button stays for
    // as long as the gift waits.
    const bool paid = _player->vip->vipMoney() > 0, waits = getGiftVOByID(StcGiftModel::TYPE_FIRST_RECHARGE).stat() == 0;
    _buttons->dispatch(ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE, !paid || waits);
    if (paid && waits) _dots->dispatch(ShowNewSignal::TYPE_NEW_FIRST_RECHARGE);
}

void GiftModel::checkVipReward()
{
    const int level = _player->vip->vip();
    _dots->dispatch(ShowNewSignal::TYPE_NEW_VIP_REWARD, level > 0 && getGitfStatByGiftID(StcGiftModel::giftVIP(level)) == 0);
}

void GiftModel::clearForLogout()
{
    // A check still pending would otherwise run on the states reset below.
    _checks.endCallbacks();
    for (auto& [id, gift] : _gifts) {
        gift.stat.forget(GiftVO::UNKNOWN);
        gift.useCount = gift.maxUseCount = 0;
    }
}

}
