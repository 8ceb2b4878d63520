#pragma once
#include "engine/base/CodedSignal.h"

namespace game::farm
{

// The course of the idle farm, for its screens.
class FarmSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_BATTLE_START = engine::codesOf("FarmSignal"),
        TYPE_ROUND_CHANGED,      // with its number, from 0
        TYPE_BATTLE_TIME_CHANGE, // with the BattleTimeVO
        TYPE_BATTLE_FINISHED,    // with the BattleReportVO
        TYPE_BATTLE_REWARD,      // with the RewardVO
        TYPE_QUICK_FARM,         // the player wants another quick run
        TYPE_QUICK_FARM_RESULT,  // with the QuickFarmVO
        TYPE_QUICK_FARM_SENT,    // the player has agreed, and the server is asked for a quick run
    };
};

}
