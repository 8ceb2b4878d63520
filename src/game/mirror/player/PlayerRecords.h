#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/mirror/state/VOBase.h"
#include "game/services/tables/Columns.h"

#include <cmath>

namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
}
namespace game::tables
{
class StcVIPDetailModel;
struct TBLVIPDetailVO;
}
namespace game
{
class ShowNewSignal;
}

// Small records of the player's, one instance each.
namespace game::player
{

// The VIP level, and the money paid towards it. -1 before the first data.
class PlayerVipVO : public VOBase
{
public:
    tables::Found<tables::TBLVIPDetailVO> tbl; // the row of the VIP level

    int vip() const { return _vip; }
    int vipMoney() const { return _vipMoney(); }
    void setVip(int level); // limited to the highest VIP level of the tables; Core::vip takes it as it came
    void setVipMoney(int money);
    void clearForLogout();

protected:
    void keys(Keys& k) override;

private:
    int _vip = -1;
    Field<int> _vipMoney{this, VOSignal::TYPE_VIP_MONEY, -1};
    engine::Inject<tables::StcVIPDetailModel> _levels;
    engine::Inject<ShowNewSignal> _dots;
};

// What is left of the day's tickets, and how much silver was spent today on quick buys, which the VIP level limits.
class PlayerCountsVO : public VOBase
{
public:
    Field<int> quickFarmTickets{this, VOSignal::TYPE_COUNTS_QUICK_FARM}, buySPTickets{this, VOSignal::TYPE_COUNTS_BUY_SKILL_POINT},
        chestMidasTickets{this, VOSignal::TYPE_COUNTS_CHEST_MIDAS}, curCoinCredit{this, VOSignal::TYPE_COUNTS_COIN_CREDIT};
    int usedQuickFarm = 0, usedBuySP = 0,
        usedMidas = 0; // used today; changes are announced by the ...Tickets fields, which also depend on the VIP level

    void parse(const engine::Record& jsonData) override;
    void clearForLogout();

protected:
    void keys(Keys& k) override;

private:
    engine::Inject<PlayerVipVO> _vip;
};

// The player's login, logout and creation times, and the age of the server. Times are in milliseconds, and NAN until they are known.
class LogonVO : public VOBase
{
public:
    void initialize();

    double loginTime = NAN, logoutTime = NAN, createTime = NAN;
    Field<int> loginDays{this, VOSignal::TYPE_LOGIN_DAY}; // days on which the player has logged in

    // The day since the server opened, or was merged: day 1 is the first 24 hours. Not a number while unknown.
    double openTime() const { return dayOf(_srvOpenTime()); }
    double combineTime() const { return dayOf(_srvCombineTime()); }
    unsigned createTimeSecond() const { return createTime > 0 ? unsigned(std::min(createTime / 1000, 4e9)) : 0; }
    void clearForLogout();

protected:
    void keys(Keys& k) override;

private:
    double dayOf(double time) const;

    Field<double> _srvOpenTime{this, VOSignal::TYPE_OPEN_TIME, NAN}, _srvCombineTime{this, VOSignal::TYPE_COMBINE_TIME, NAN};
    engine::Inject<network::ServerTimeModel> _clock;
    engine::Inject<network::ServerTimeSignal> _clockSignal;
};

class PunishVO : public VOBase
{
public:
    double forbidTalk = NAN; // the number that the server sent; unused here
    void clearForLogout() { forbidTalk = NAN; }

protected:
    void keys(Keys& k) override { k("forbidTalk", forbidTalk); }
};

// How often each recharge offer was bought, by its id.
class RechargeVO : public VOBase
{
public:
    std::vector<int> rechargeCountList;
    void clearForLogout() { rechargeCountList.clear(); }

protected:
    void keys(Keys& k) override;
};

class UnionVO : public VOBase
{
public:
    Field<int> unionId{this, VOSignal::TYPE_UNION};
    void clearForLogout() { unionId.forget(); }

protected:
    void keys(Keys& k) override { k("unionId", unionId); }
};

// How many monsters the idle farm has killed.
class KillNumsVO : public VOBase
{
public:
    Field<int> ordinary{this, VOSignal::TYPE_KILL_NUMS_ORDINARY}, elite{this, VOSignal::TYPE_KILL_NUMS_ELITE},
        chief{this, VOSignal::TYPE_KILL_NUMS_CHIEF};

    void setNums(const engine::Record& list); // ordinary, elite and chief, from the list's second element on
    void clearForLogout();

protected:
    void keys(Keys& k) override { k("ordinary", ordinary)("elite", elite)("chief", chief); }
};

// The highest level that any profession has reached in each skill slot, and how high skills may go.
class PlayerSkillLevelVO : public VOBase
{
public:
    Field<int> skillMaxLevel{this, VOSignal::TYPE_PLAYER_MAX_SKILL_LEVEL};

    // Slots count from 0, in the order of NPCVO::skills().
    int skillLevel(size_t slot) const { return _levels[slot](); }
    void offer(size_t slot, int level); // keeps the level if it is higher than the one known
    void clearForLogout();

protected:
    void keys(Keys& k) override;

private:
    std::array<Field<int>, 5> _levels{Field<int>{this, VOSignal::TYPE_PLAYER_SKILL_LEVEL_A},
                                      {this, VOSignal::TYPE_PLAYER_SKILL_LEVEL_Q},
                                      {this, VOSignal::TYPE_PLAYER_SKILL_LEVEL_W},
                                      {this, VOSignal::TYPE_PLAYER_SKILL_LEVEL_E},
                                      {this, VOSignal::TYPE_PLAYER_SKILL_LEVEL_R}};
};

}
