/*
 * Collects the pushes of one battle: the summary opens the buffer, monsters and rounds are
 * appended, and the reward marks it complete. renew() makes it ready for another battle.
 */
#include "game/features/farm/BattleInfoVO.h"

namespace game::farm
{

using engine::Record;

void BattleInfoVO::addFarmSummary(const Record& body)
{
    // Must come before the assignments, since it resets the flag and the seed. It also keeps
    // monsters and rounds of an earlier battle out of this one.
    renew();
    inUsing = true;
    farmSeed = body["farmSeed"].number();
    battleReportVO.parserData(body);
}

void BattleInfoVO::addFarmMobs(const Record& body)
{
    for (const Record& mob : body["mobs"].items()) arrMonsterVO.emplace_back(std::make_unique<MonsterVO>())->parse(mob);
}

void BattleInfoVO::addFarmRound(const Record& body)
{
    for (const Record& move : body["rounds"].items()) battleReportVO.addOneRound(move);
}

void BattleInfoVO::addFarmReward(const Record& body)
{
    rewardVO.addReward(body);
    complete = true;
}

void BattleInfoVO::renew()
{
    inUsing = complete = false;
    farmSeed = 0;
    arrMonsterVO.clear();
    battleReportVO.renew();
    rewardVO.renew();
}

}
