/*
 * Holds the constant rows that let shared code serve three arenas. ArenaModel reads its requests,
 * reward and event codes from a row, ArenaCmd matches incoming codes against it, and ArenaView
 * hosts the row's panel. Models and views keep references to a row, and constinit guarantees that
 * it is ready before any dynamic initialization. The command and event lists are positional: two
 * swapped codes would still compile but reach the wrong handler.
 */
#include "game/features/arena/ArenaRow.h"

#include "game/services/core/InstType.h"

namespace game::arena
{

using C = ArenaCmdSignal;
using R = network::GatewayReqSignal;
using S = ArenaSignal;
using U = ui::UILayerSignal;

// With 0 teams the model still makes one battle, as it takes max(teams, 1). ArenaBattle::adjust()
// also tests for 0 to treat the report's entry as a lone player.
constinit const ArenaRow ARENA_1V1{
    .rankName = InstType::ARENA_PLAYER_1X1,
    .instanceId = InstType::ARENA_PLAYER_1X1_ID,
    .rewardItem = 800002,
    .rewardRow = 11,
    .helpRow = 60,
    .teams = 0,
    .askLineup = R::TYPE_REQUEST_PLAYER_1V1_LINEUP,
    .queryOpponent = R::TYPE_ARENA_QUERY_LINEUP_1V1,
    .challenge = R::TYPE_ARENA_CREATE_INSTANCE_1V1,
    .panel = U::TYPE_SHOW_AREAN_1V1_PREPARE,
    .battlePanel = U::TYPE_SHOW_AREAN_1V1_BATTLE,
    .command = {C::TYPE_SHOW_ARENA_1V1, C::TYPE_REQUEST_SECTION_1V1_SUCCESS, C::TYPE_REQUEST_PLAYER_1V1_LINEUP_RETURN,
                C::TYPE_ARENA_SET_LINEUP_1V1_RETURN, C::TYPE_ARENA_1V1_BATTLE_SUMMARY},
    .event = {S::TYPE_MODEL_COOLDOWN_1V1, S::TYPE_MODEL_RANK_CHANGE_1V1, S::TYPE_SHOW_CHANGE_TEAM_1V1, S::TYPE_SHOW_PREPARE_1V1,
              S::TYPE_BATTLE_CONTINUE_1V1},
};

// The last two events are the same on purpose of the flow: leaving the battle raises the code on
// which ArenaMediator returns to the prepare page.
constinit const ArenaRow ARENA_5V5{
    .rankName = InstType::ARENA_HERO_5X5,
    .instanceId = InstType::ARENA_HERO_5X5_ID,
    .rewardItem = 800003,
    .rewardRow = 21,
    .helpRow = 61,
    .teams = 1,
    .askLineup = R::TYPE_REQUEST_PLAYER_5V5_LINEUP,
    .queryOpponent = R::TYPE_ARENA_QUERY_LINEUP_5V5,
    .challenge = R::TYPE_ARENA_CREATE_INSTANCE_5V5,
    .panel = U::TYPE_SHOW_AREAN_5V5_PREPARE,
    .battlePanel = U::TYPE_SHOW_AREAN_5V5_BATTLE,
    .command = {C::TYPE_SHOW_ARENA_5V5, C::TYPE_REQUEST_SECTION_5V5_SUCCESS, C::TYPE_REQUEST_HERO_5V5_LINEUP_RETURN,
                C::TYPE_ARENA_SET_LINEUP_5V5_RETURN, C::TYPE_ARENA_5V5_BATTLE_SUMMARY},
    .event = {S::TYPE_MODEL_COOLDOWN_5V5, S::TYPE_MODEL_RANK_CHANGE_5V5, S::TYPE_SHOW_CHANGE_TEAM_5V5, S::TYPE_SHOW_PREPARE_5V5,
              S::TYPE_SHOW_PREPARE_5V5},
};

// Three teams mean three battles in a series, and showResult2() asks for a new place from two wins
// on, since 2 * 2 > 3 but 1 * 2 is not.
constinit const ArenaRow ARENA_15V15{
    .rankName = InstType::ARENA_HERO_15X15,
    .instanceId = InstType::ARENA_HERO_15X15_ID,
    .rewardItem = 800004,
    .rewardRow = 31,
    .helpRow = 62,
    .teams = 3,
    .askLineup = R::TYPE_REQUEST_PLAYER_15V15_LINEUP,
    .queryOpponent = R::TYPE_ARENA_QUERY_LINEUP_15V15,
    .challenge = R::TYPE_ARENA_CREATE_INSTANCE_15V15,
    .panel = U::TYPE_SHOW_AREAN_15V15_PREPARE,
    .battlePanel = U::TYPE_SHOW_AREAN_15V15_BATTLE,
    .command = {C::TYPE_SHOW_ARENA_15V15, C::TYPE_REQUEST_SECTION_15V15_SUCCESS, C::TYPE_REQUEST_HERO_15V15_LINEUP_RETURN,
                C::TYPE_ARENA_SET_LINEUP_15V15_RETURN, C::TYPE_ARENA_15V15_BATTLE_SUMMARY},
    .event = {S::TYPE_MODEL_COOLDOWN_15V15, S::TYPE_MODEL_RANK_CHANGE_15V15, S::TYPE_SHOW_CHANGE_TEAM_15V15, S::TYPE_SHOW_PREPARE_15V15,
              S::TYPE_REFRESH_UI},
};

}
