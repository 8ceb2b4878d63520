/*
 * Routes one arena command to the model it belongs to. The code is compared with the command codes
 * in each model's row, so the loop needs no case per arena. Whatever the code, every model gets a
 * startOnce() call first.
 */
#include "game/features/arena/ArenaCmd.h"

#include "engine/base/Text.h"
#include "game/features/arena/Arena1v1Model.h"
#include "game/features/arena/HeroArenaModel.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/core/AlertMsg.h"

namespace game::arena
{

void ArenaCmd::execute()
{
    const int code = _signal->type;
    const engine::Record body = _signal->obj;
    const std::array<ArenaModel*, 3> models{_arena1v1.get(), _arena5v5.get(), _arena15v15.get()};
    for (ArenaModel* model : models) {
        const auto& its = model->arena.command;
        const bool asked = model->startOnce();
        if (code == its.show) open(*model, asked);
        if (code == its.sectionSuccess) model->matchmaker.requestSectionSuccess();
        if (code == its.lineupReturn) model->lineupReturn(body);
        if (code == its.setLineupReturn) model->setLineupSuccess(body);
        // addReport() takes code minus report as a Part, so an arena's codes must be consecutive:
        // LINEUPB minus SUMMARY gives 2, which is LINEUP_B.
        static_assert(ArenaCmdSignal::TYPE_ARENA_1V1_BATTLE_ROUND - ArenaCmdSignal::TYPE_ARENA_1V1_BATTLE_SUMMARY == ArenaModel::ROUND &&
                      ArenaCmdSignal::TYPE_ARENA_5V5_BATTLE_ROUND - ArenaCmdSignal::TYPE_ARENA_5V5_BATTLE_SUMMARY == ArenaModel::ROUND &&
                      ArenaCmdSignal::TYPE_ARENA_15V15_BATTLE_ROUND - ArenaCmdSignal::TYPE_ARENA_15V15_BATTLE_SUMMARY == ArenaModel::ROUND);
        if (code >= its.report && code - its.report < ArenaModel::PARTS) model->addReport(code - its.report, body);
    }
}

void ArenaCmd::open(ArenaModel& model, bool placeAsked)
{
    // This gives 0 heroes for 1v1, which therefore never refuses here, 5 for 5v5 and 15 for 15v15.
    const int needed = model.arena.teams * TEAM_SIZE;
    if (_heroes->summonedHerosCount() < needed)
        return AlertMsg::show(engine::text("已召唤佣兵数量小于", needed, "名,无法进入", needed, "V", needed, "竞技场!"));
    // If startOnce() has just run, it has already cleared the matchmaker and asked for the place.
    if (!placeAsked) model.matchmaker.renew();
    model.checkLineup();
    _panels->open(model.arena.panel);
}

}
