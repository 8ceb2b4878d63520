/*
 * Registers what the 1v1, 5v5 and 15v15 arenas need: signals, command, mediators, models, pages
 * and battle panels. `wireArena` does what is alike for all three, and `wire` adds the pages of
 * each. Server data takes one path: a gateway reply or a part of a battle report goes through
 * `command`, which raises ArenaCmdSignal with a code taken from the arena's row. The callbacks
 * hold that row by reference, so a row must outlive them.
 */
#include "game/features/arena/Arena15v15BattleView.h"
#include "game/features/arena/Arena15v15PrepareView.h"
#include "game/features/arena/Arena1v1BattleView.h"
#include "game/features/arena/Arena1v1ChangeTeamView.h"
#include "game/features/arena/Arena1v1PrepareView.h"
#include "game/features/arena/Arena5v5BattleView.h"
#include "game/features/arena/Arena5v5PrepareView.h"
#include "game/features/arena/ArenaCmd.h"
#include "game/features/arena/ArenaView.h"
#include "game/features/arena/TeamEditor.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/BattleReportModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::arena
{

using engine::Injector;
using engine::Record;
using R = network::GatewayRespSignal;

// Looks the signal up at each message, so the callbacks below need to keep only a code or a row.
static void command(int code, const Record& body)
{
    Injector::current().get<ArenaCmdSignal>().doSignal(code, body);
}

// The server's data reaches the models through ArenaCmd instead of network::claim(), so that no model is built before the player first uses
// an arena.
template<class Model>
static void wireArena(engine::Wiring& w, const ArenaRow& arena, R::Code lineupReturn, R::Code setLineupReturn)
{
    Injector& injector = Injector::current();
    w.model<Model>();
    clearAtLogout<Model>();
    // Pairs each gateway reply with the command code of this arena. The callback copies the code,
    // because the list that the loop walks is gone by the time a reply arrives.
    for (const auto& [response, code] :
         {std::pair{lineupReturn, arena.command.lineupReturn}, {setLineupReturn, arena.command.setLineupReturn}})
        injector.get<network::GatewayResponseModel>().add(response,
                                                          [to = code](const Record& reply, const engine::Payload&) { command(to, reply); });
    // The part's number is added to the row's first report code, so part 2 raises `report + 2`.
    // The report codes of an arena must therefore follow one another in the order of the parts.
    injector.get<network::BattleReportModel>().give(arena.rankName,
                                                    [&arena](int part, const Record& body) { command(arena.command.report + part, body); });
    injector.get<ui::Panels>().panels[arena.panel] = [&arena] { return std::make_unique<ArenaView>(arena); };
}

void wire(engine::Wiring& w)
{
    w.signal<ArenaSignal>();
    w.command<ArenaCmdSignal, ArenaCmd>();
    w.mediator<ArenaView, ArenaMediator>();
    // Registered once here because three pages of two arenas share the editor. Those pages are
    // therefore added below without naming a mediator.
    w.mediator<TeamEditor, TeamEditorMediator>();

    wireArena<Arena1v1Model>(w, ARENA_1V1, R::TYPE_REQUEST_PLAYER_1V1_LINEUP_RETURN, R::TYPE_ARENA_SET_LINEUP_1V1_RETURN);
    ui::page<Arena1v1PrepareView, Arena1v1PrepareMediator>(w, ARENA_1V1.panel, ArenaView::NAV_PREPARE);
    ui::page<Arena1v1ChangeTeamView, Arena1v1ChangeTeamMediator>(w, ARENA_1V1.panel, ArenaView::NAV_CHANGE_TEAM);
    ui::panel<Arena1v1BattleView, Arena1v1BattleMediator>(w, ARENA_1V1.battlePanel);

    wireArena<Arena5v5Model>(w, ARENA_5V5, R::TYPE_REQUEST_PLAYER_5V5_LINEUP_RETURN, R::TYPE_ARENA_SET_LINEUP_5V5_RETURN);
    ui::page<Arena5v5PrepareView, Arena5v5PrepareMediator>(w, ARENA_5V5.panel, ArenaView::NAV_PREPARE);
    // The last argument becomes the editor's `kind`. It is all that tells this page from the
    // challenge page below, which uses the same class.
    ui::page<TeamEditor>(ARENA_5V5.panel, ArenaView::NAV_CHANGE_TEAM, TeamEditor::DEFENCE_5V5);
    ui::page<TeamEditor>(ARENA_5V5.panel, ArenaView::NAV_CHALLENGE, TeamEditor::CHALLENGE_5V5);
    ui::panel<Arena5v5BattleView, Arena5v5BattleMediator>(w, ARENA_5V5.battlePanel);

    wireArena<Arena15v15Model>(w, ARENA_15V15, R::TYPE_REQUEST_PLAYER_15V15_LINEUP_RETURN, R::TYPE_ARENA_SET_LINEUP_15V15_RETURN);
    ui::page<Arena15v15PrepareView, Arena15v15PrepareMediator>(w, ARENA_15V15.panel, ArenaView::NAV_PREPARE);
    ui::page<TeamEditor>(ARENA_15V15.panel, ArenaView::NAV_CHANGE_TEAM, TeamEditor::TEAMS_15V15);
    ui::panel<Arena15v15BattleView, Arena15v15BattleMediator>(w, ARENA_15V15.battlePanel);
}

}
