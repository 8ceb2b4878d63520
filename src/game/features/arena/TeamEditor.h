#pragma once
#include "game/features/arena/ArenaRow.h"
#include "game/toolkit/widgets/LineupMediator.h"

namespace game::guide
{
class GuideCmdSignal;
}

namespace game::arena
{

class HeroArenaModel;

// The editor of an arena's teams of heroes.
class TeamEditor : public widgets::LineupView
{
public:
    enum Kind { DEFENCE_5V5, CHALLENGE_5V5, TEAMS_15V15 };
    explicit TeamEditor(Kind kind);
    const Kind kind;
};

// Saves the edited teams, then goes back or, for the 5v5 attack, sends the challenge and stays beneath the battle.
class TeamEditorMediator : public widgets::LineupMediator
{
    void open() override;
    void save() override;
    void close() override;
    bool saveLineup(); // false if a team is empty
    TeamEditor::Kind kind() const { return static_cast<TeamEditor*>(view)->kind; }

    engine::Inject<ArenaSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
    HeroArenaModel* _arena = nullptr;
    Stance _stance = DEFENCE;
};

}
