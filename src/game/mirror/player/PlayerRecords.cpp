/*
 * Reads the player's smaller records by key and announces changes through their fields or
 * changed(). Counts of what is left depend on the row of the VIP level, so they can be worked out
 * only once that level is known. At logout the fields forget their values, so that the next
 * login's data is announced even where it is the same.
 */
#include "game/mirror/player/PlayerRecords.h"

#include "game/mirror/state/NPCVO.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::player
{

using engine::Record;

void PlayerVipVO::keys(Keys& k)
{
    // Both values go through their setters, which apply the limit and send the signals that plain
    // storing would miss.
    k("vip", vip(), [this](int level) { setVip(level); });
    k("vipMoney", vipMoney(), [this](int money) { setVipMoney(money); });
}

void PlayerVipVO::setVip(int level)
{
    if (level == _vip) return;
    Core::vip = Core::submitGameData.vip = level;
    const int highest = engine::Injector::current().get<tables::StcConstDefineModel>().maxVipLevel();
    // With a highest level of 15, an incoming 18 gives the row and level of 15 here. If the tables
    // name no highest level, the level is taken as it came.
    _vip = highest > 0 ? std::min(level, highest) : level;
    tbl = _levels->getVipDetail(_vip);
    changed(VOSignal::TYPE_VIP);
}

void PlayerVipVO::setVipMoney(int money)
{
    // Tested before the old amount is overwritten. The initial -1 counts as nothing paid, so a
    // first record with money in it also sets this off.
    if (vipMoney() <= 0 && money != 0) _dots->dispatch(ShowNewSignal::TYPE_NEW_FIRST_RECHARGE);
    _vipMoney = money;
}

void PlayerVipVO::clearForLogout()
{
    // No level yet, so that even level 0 differs from it and is announced at the next login.
    _vip = -1;
    _vipMoney.forget(-1);
}

void PlayerCountsVO::keys(Keys& k)
{
    k("quickFarmTickets", quickFarmTickets)("buySPTickets", buySPTickets)("chestMidasTickets", chestMidasTickets);
    k("curCoinCredit", curCoinCredit);
}

// The server counts what was used, the VIP level says how much there is. Without a level nothing is known of what is left.
void PlayerCountsVO::parse(const Record& jsonData)
{
    const auto take = [&](const char* key, int all, Field<int>& left, int& used) {
        const auto told = valueOf<int>(jsonData[key]);
        // A key that is missing leaves both counts as they are.
        if (!told) return;
        // Going from 3 used of 10 to 5 used of 12 leaves 7 both times; forgetting the old 7 makes
        // the new one count as a change.
        if (*told != used) left.forget(left()); // so that what is left is announced even where it is the same
        used = *told;
        if (_vip->tbl) left = int(int64_t(all) - used);
    };
    take("useCount_QF", _vip->tbl->quickFarmTickets, quickFarmTickets, usedQuickFarm);
    take("useCount_BuySP", _vip->tbl->skillPointTickets, buySPTickets, usedBuySP);
    take("useCount_Midas", _vip->tbl->midasTickets, chestMidasTickets, usedMidas);
    Keys::from(jsonData)("curCoinCredit", curCoinCredit);
}

void PlayerCountsVO::clearForLogout()
{
    for (Field<int>* count : {&quickFarmTickets, &buySPTickets, &chestMidasTickets, &curCoinCredit}) count->forget();
    usedQuickFarm = usedBuySP = usedMidas = 0;
}

void LogonVO::initialize()
{
    _clockSignal->add(this, [this](int code, const engine::Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_INITED) changed(VOSignal::TYPE_OPEN_TIME); // the day follows the server's clock
    });
}

void LogonVO::keys(Keys& k)
{
    k("loginTime", loginTime)("logoutTime", logoutTime)("createTime", createTime)("loginDays", loginDays);
    k("srvOpenTime", _srvOpenTime)("srvCombineTime", _srvCombineTime);
}

double LogonVO::dayOf(double time) const
{
    // 30 hours are 1.25 days, rounded down to 1, which gives day 2. NAN passes through the whole
    // calculation, so an unknown time gives an unknown day.
    return std::floor(std::abs(_clock->date() - time) / 86400000) + 1;
}

void LogonVO::clearForLogout()
{
    loginTime = logoutTime = createTime = NAN;
    loginDays.forget();
    _srvOpenTime.forget(NAN);
    _srvCombineTime.forget(NAN);
}

void RechargeVO::keys(Keys& k)
{
    k("rechargeCountList", rechargeCountList, [this](const std::vector<int>& counts) {
        bool news = false;
        // Only ids in the list that came are compared; held ones beyond its end stay. From {0, 2}
        // and {0, 2, 1}, id 1 is unchanged and id 2 is added. However many differ, one
        // announcement follows.
        for (size_t id = 1; id < counts.size(); ++id) { // ids start at 1
            const bool held = id < rechargeCountList.size();
            if (held && rechargeCountList[id] == counts[id]) continue;
            if (!held) rechargeCountList.resize(id + 1);
            rechargeCountList[id] = counts[id];
            news = true;
        }
        if (news) changed(VOSignal::TYPE_RECHARGE_COUNT);
    });
}

void KillNumsVO::setNums(const Record& list)
{
    Field<int>* numbers[] = {&ordinary, &elite, &chief};
    // The first element is skipped: {9, 5, 2, 1} gives 5 ordinary, 2 elite and 1 chief. An element
    // that is missing or no number leaves its count unchanged.
    for (size_t i = 0; i < 3; ++i)
        if (const auto count = valueOf<int>(list[i + 1])) *numbers[i] = *count;
}

void KillNumsVO::clearForLogout()
{
    for (Field<int>* number : {&ordinary, &elite, &chief}) number->forget();
}

void PlayerSkillLevelVO::keys(Keys& k)
{
    k("skillMaxLevel", skillMaxLevel);
    // The slot names must be in the same order as _levels. The joined key is a temporary that
    // lives only until this call ends.
    for (size_t i = 0; i < _levels.size(); ++i) k((std::string("skillLevel") + NPCVO::SLOTS[i]).c_str(), _levels[i]);
}

void PlayerSkillLevelVO::offer(size_t slot, int level)
{
    // With 7 known, 5 is ignored and 9 is stored. The slot is not checked, so it must be below 5.
    if (level > _levels[slot]()) _levels[slot] = level;
}

void PlayerSkillLevelVO::clearForLogout()
{
    skillMaxLevel.forget();
    for (Field<int>& level : _levels) level.forget();
}

}
