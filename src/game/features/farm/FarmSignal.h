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
        TYPE_ROUND_CHANGED,      // its number, from 0
        TYPE_BATTLE_TIME_CHANGE, // the BattleTimeVO
        TYPE_BATTLE_FINISHED,    // the BattleReportVO
        TYPE_BATTLE_REWARD,      // the RewardVO
        TYPE_QUICK_FARM,         // the dialog of a quick run asks for another
        TYPE_QUICK_FARM_RESULT,  // the QuickFarmVO
    };
};

}
