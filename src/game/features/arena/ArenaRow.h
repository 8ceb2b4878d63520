#pragma once
#include "game/features/arena/ArenaCmdSignal.h"
#include "game/features/arena/ArenaSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::arena
{

// What sets one arena apart from the others.
struct ArenaRow {
    const char* rankName;
    int instanceId, rewardItem, rewardRow, helpRow;
    int teams; // how many teams of five heroes, with a battle for each team; 0: the player fights alone

    network::Request<0> askLineup;
    network::AnsweredRequest<1> queryOpponent, challenge;
    ui::UILayerSignal::Code panel, battlePanel;
    struct {
        ArenaCmdSignal::Code show, sectionSuccess, lineupReturn, setLineupReturn, report; // report: TYPE_ARENA_.._BATTLE_SUMMARY
    } command;
    struct {
        ArenaSignal::Code cooldown, rankChange, showChangeTeam, showPrepare, battleLeft;
    } event;
};
extern const ArenaRow ARENA_1V1, ARENA_5V5, ARENA_15V15;

inline constexpr int CERTIFICATE = 810209; // the item that pays for a challenge once the day's tickets are used up
inline constexpr int TEAM_SIZE = 5;
enum Stance : int { DEFENCE, ATTACK }; // what a lineup is for; the server uses the same numbers

}
