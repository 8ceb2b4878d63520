#pragma once
#include "game/mirror/battle/BattleReportVO.h"
#include "game/mirror/battle/FarmVO.h"
#include "game/mirror/state/NPCVO.h"

namespace game::farm
{

// One battle of the idle farm, as far as its four pushes have come.
class BattleInfoVO
{
public:
    bool inUsing = false;  // the summary has arrived, which comes first
    bool complete = false; // the reward has arrived, which comes last
    double farmSeed = 0;
    std::vector<std::unique_ptr<MonsterVO>> arrMonsterVO;
    battle::BattleReportVO battleReportVO;
    battle::RewardVO rewardVO;

    MonsterVO* monster() const { return arrMonsterVO.empty() ? nullptr : arrMonsterVO.front().get(); } // the one that is shown

    void addFarmSummary(const engine::Record& body);
    void addFarmMobs(const engine::Record& body);
    void addFarmRound(const engine::Record& body);
    void addFarmReward(const engine::Record& body);
    void renew();
};

}
