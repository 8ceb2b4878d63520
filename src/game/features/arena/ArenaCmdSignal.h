#pragma once
#include "engine/base/CodedSignal.h"

namespace game::arena
{

// Opens an arena, or passes on what the server has sent about one.
class ArenaCmdSignal : public engine::CommandSignal
{
public:
    enum Code : int {
        TYPE_SHOW_ARENA_1V1 = 1,
        TYPE_SHOW_ARENA_5V5,
        TYPE_SHOW_ARENA_15V15,
        // Payload: the opponent's slot, 1 to 3.
        TYPE_REQUEST_SECTION_1V1_SUCCESS,
        TYPE_REQUEST_SECTION_5V5_SUCCESS,
        TYPE_REQUEST_SECTION_15V15_SUCCESS,
        // Payload: the reply.
        TYPE_REQUEST_PLAYER_1V1_LINEUP_RETURN,
        TYPE_REQUEST_HERO_5V5_LINEUP_RETURN,
        TYPE_REQUEST_HERO_15V15_LINEUP_RETURN,
        TYPE_ARENA_SET_LINEUP_1V1_RETURN,
        TYPE_ARENA_SET_LINEUP_5V5_RETURN,
        TYPE_ARENA_SET_LINEUP_15V15_RETURN,
        // Payload: a part of a battle report. The four codes of an arena must keep the order of ArenaModel::Part.
        TYPE_ARENA_1V1_BATTLE_SUMMARY,
        TYPE_ARENA_1V1_BATTLE_LINEUPA,
        TYPE_ARENA_1V1_BATTLE_LINEUPB,
        TYPE_ARENA_1V1_BATTLE_ROUND,
        TYPE_ARENA_5V5_BATTLE_SUMMARY,
        TYPE_ARENA_5V5_BATTLE_LINEUPA,
        TYPE_ARENA_5V5_BATTLE_LINEUPB,
        TYPE_ARENA_5V5_BATTLE_ROUND,
        TYPE_ARENA_15V15_BATTLE_SUMMARY,
        TYPE_ARENA_15V15_BATTLE_LINEUPA,
        TYPE_ARENA_15V15_BATTLE_LINEUPB,
        TYPE_ARENA_15V15_BATTLE_ROUND,
    };
};

}
