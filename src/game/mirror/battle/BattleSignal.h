#pragma once
#include "engine/base/CodedSignal.h"

namespace game::battle
{

// The course of a battle that is played back. Each BattleRunning and each battle model has a signal of its own.
class BattleSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_ROUND_CHANGED = engine::codesOf("BattleSignal"), // a round begins; payload: its number, from 0
        TYPE_DO_ONCE_FIGHT_CLIP,                              // a move is played; payload: the BattleMovesVO (idle farm: its first hit)
        TYPE_DO_ONCE_DAMAGE,                                  // only from the idle farm, for each hit; payload: the FightChipVO
        TYPE_BATTLE_START,
        TYPE_BATTLE_FINISHED,     // payload: the CombatDamageVO; from the idle farm the BattleReportVO; from BattleRunning none
        TYPE_BATTLE_FINISHED_ONE, // one of several battles of a challenge, but not the last; payload: the CombatDamageVO
        TYPE_WAITING_BATTLE,
        TYPE_BATTLE_TIME_CHANGE,    // the clock shows another second; payload: the BattleTimeVO
        TYPE_BATTLE_REWARD,         // only from the idle farm; payload: the RewardVO
        TYPE_MONSTER_INFO,          // only from the idle farm; payload: the MonsterVO of the new battle
        TYPE_SET_NEXT_SHOT_SOLDIER, // payload: the BattleSoldierVO to show next, or null
        TYPE_SHOW_BATTLE,
        TYPE_SHOW_PREPARE,
    };
};

}
