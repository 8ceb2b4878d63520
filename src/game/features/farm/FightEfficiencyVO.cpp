/*
 * Adds up time, coins and experience over the battles and derives hourly rates from the totals,
 * not from the last battle alone.
 */
#include "game/features/farm/FightEfficiencyVO.h"

#include "game/services/tables/InstanceTables.h"

namespace game::farm
{

void FightEfficiencyVO::count(double seconds, double coin, double exp, int64_t teamPower)
{
    timeLong += seconds;
    totalCoin += coin;
    totalExp += exp;
    // 100 coins in 40 seconds give 9000 per hour; with no time counted yet the rate is 0.
    const auto perHour = [this](double total) { return timeLong > 0 ? std::floor(total / timeLong * 3600) : 0; };
    perCoin = perHour(totalCoin);
    perExp = perHour(totalExp);
    power = teamPower;
    changed(VOSignal::TYPE_FIGHT_EFFICIENCY);
}

void FightEfficiencyVO::clear()
{
    timeLong = totalCoin = totalExp = perCoin = perExp = powerNext = 0;
    power = 0;
    tblArea = nullptr;
}

}
