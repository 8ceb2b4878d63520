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

// Saves what was edited and goes back; the editor of the 5v5 attack sends the challenge instead, and stays beneath its battle.
class TeamEditorMediator : public widgets::LineupMediator
{
    void open() override;
    void save() override;
    void close() override;
    bool saveLineup(); // false where a team is empty
    TeamEditor::Kind kind() const { return static_cast<TeamEditor*>(view)->kind; }

    engine::Inject<ArenaSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
    HeroArenaModel* _arena = nullptr;
    Stance _stance = DEFENCE;
};

}
