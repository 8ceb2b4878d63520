#pragma once
#include "engine/base/CodedSignal.h"

namespace game::arena
{

// Dispatched by the arenas' models and screens.
class ArenaSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_MODEL_COOLDOWN_1V1 = engine::codesOf("ArenaSignal"), // with the seconds left, down to -1
        TYPE_MODEL_COOLDOWN_5V5,
        TYPE_MODEL_COOLDOWN_15V15,
        TYPE_MODEL_RANK_CHANGE_1V1, // the player's rank has changed, and new opponents have been picked
        TYPE_MODEL_RANK_CHANGE_5V5,
        TYPE_MODEL_RANK_CHANGE_15V15,
        TYPE_HERO_LINEUP_DEF_15V15,
        TYPE_HERO_LINEUP_ATK_15V15,
        TYPE_HERO_LINEUP_DEF_5V5,
        TYPE_PLAYER_LINEUP_DEF_SKIN, // payload of this and the next: the Arena1v1Model
        TYPE_PLAYER_LINEUP_ATK_SKIN,
        TYPE_SHOW_CHANGE_TEAM_1V1,
        TYPE_SHOW_CHANGE_TEAM_5V5,
        TYPE_SHOW_PREPARE_1V1,
        TYPE_SHOW_PREPARE_5V5,
        TYPE_BATTLE_CONTINUE_1V1, // the player leaves the battle
        TYPE_SHOW_CHALLENGE_5V5,
        TYPE_SHOW_CHANGE_TEAM_15V15,
        TYPE_SHOW_PREPARE_15V15,
        TYPE_BATTLE_DO_NEXT,
        TYPE_SHOW_RESULT_2, // with the number of battles won
        TYPE_REFRESH_UI,    // the player leaves the 15v15 battle screen
    };
};

}
