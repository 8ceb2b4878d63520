#pragma once
#include "engine/base/CodedSignal.h"

namespace game::battle
{

// The course of a battle that is played back. Each engine and each battle model has a signal of its own.
class BattleSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_ROUND_CHANGED = engine::codesOf("BattleSignal"), // a round begins: its number, from 0
        TYPE_DO_ONCE_FIGHT_CLIP,                              // a move is played: the BattleMovesVO
        TYPE_DO_ONCE_DAMAGE,                                  // the idle farm: one FightChipVO
        TYPE_BATTLE_START,
        TYPE_BATTLE_FINISHED,     // of a battle model: with its statistics
        TYPE_BATTLE_FINISHED_ONE, // one of several battles of a challenge, but not the last
        TYPE_WAITING_BATTLE,
        TYPE_BATTLE_TIME_CHANGE, // the clock shows another second: the BattleTimeVO
        TYPE_BATTLE_REWARD,
        TYPE_MONSTER_INFO,          // the monsters of a new battle
        TYPE_SET_NEXT_SHOT_SOLDIER, // the BattleSoldierVO to show next, or none
        TYPE_SHOW_BATTLE,
        TYPE_SHOW_PREPARE,
    };
};

}
