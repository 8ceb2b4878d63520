/*
 * Lets the player edit the teams of one stance and saves them through the arena's model. open()
 * chooses model and stance by the kind of editor, and save() either returns to the prepare page or
 * goes straight on to the challenge. Either way an empty team stops it with a message.
 */
#include "game/features/arena/TeamEditor.h"

#include "game/features/arena/HeroArenaModel.h"
#include "game/services/core/AlertMsg.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::arena
{

using engine::Injector;
using lineup::Lineup;

// The names are indexed by kind, so their order must match the enum.
TeamEditor::TeamEditor(Kind kind)
    : LineupView(std::array{"changeTeam_5V5_2", "changeTeam_5V5_1", "changeTeam_15V15"}[kind], kind == TEAMS_15V15), kind(kind)
{
}

void TeamEditorMediator::open()
{
    if (kind() == TeamEditor::TEAMS_15V15) {
        _arena = &Injector::current().get<Arena15v15Model>();
        _stance = _arena->showStance;
    } else {
        _arena = &Injector::current().get<Arena5v5Model>();
        _stance = kind() == TeamEditor::CHALLENGE_5V5 ? ATTACK : DEFENCE;
    }
    const auto editSaved = [this] { edit({}, _arena->teams(_stance), size_t(_arena->showTeam)); };
    editSaved();
    // The flag lives in the listener and lets it refill the editor once at most; later signals
    // must not overwrite what the player has changed.
    _signal->add(this, [this, editSaved, known = _arena->knows(_stance)](int, const engine::Payload&) mutable {
        if (known || !_arena->knows(_stance)) return;
        known = true;
        editSaved(); // the editor was opened before the saved lineup arrived
    });
    if (kind() == TeamEditor::CHALLENGE_5V5) _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

bool TeamEditorMediator::saveLineup()
{
    const std::vector<Lineup> saved = _arena->teams(_stance);
    const bool several = saved.size() > 1;
    std::vector<Lineup> teams;
    for (size_t i = 0; i < saved.size(); ++i) teams.push_back(edited(i));
    if (std::ranges::any_of(teams, [](const Lineup& team) { return team.heroes.empty(); })) {
        AlertMsg::show(several ? "有阵容为空,请选择至少1名佣兵!" : "当前阵容为空,请选择至少1名佣兵!");
        return false;
    }
    // A single team is sent only if its heroes differ from the saved ones; several are sent every
    // time.
    if (several || !teams[0].sameHeroes(saved[0].heroes)) _arena->saveTeams(_stance, teams);
    return true;
}

void TeamEditorMediator::save()
{
    // A challenge that already awaits its battle skips the saving, and a refused lineup keeps the
    // editor open.
    if (kind() != TeamEditor::CHALLENGE_5V5) {
        if (saveLineup()) close();
    } else if (_arena->awaitsBattle() || saveLineup()) {
        _arena->challenge(_arena->challageTarget);
    }
}

void TeamEditorMediator::close()
{
    // The editor leaves by asking for the prepare page.
    _signal->dispatch(_arena->arena.event.showPrepare);
}

}
