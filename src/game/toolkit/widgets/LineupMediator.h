#pragma once
#include "engine/wiring/Wiring.h"
#include "game/mirror/lineup/Lineup.h"
#include "game/toolkit/widgets/LineupView.h"

namespace game::lineup
{
class ChangeLineupModel;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::widgets
{

// Base of the editors' mediators: edits a copy of the saved line-ups. What is saved, and how, is for the editor to say.
class LineupMediator : public engine::Mediator<LineupView>
{
protected:
    struct Rules {
        size_t places = 5;                // for heroes
        int profession = 0, mainProp = 0; // of all that are offered; 0: as the tabs say
        bool strongestFirst = false;      // else a hero stands behind those who came earlier
    };
    enum Step { KIND_CHOSEN, HERO_CHOSEN, OTHER_CHANGE };

    virtual void open() = 0; // the view is built: calls edit()
    virtual void save() = 0;
    virtual void close() = 0;
    virtual void did(Step) {} // for the tutorial; also a hero for whom there was no place has been chosen

    void edit(const Rules& rules, std::vector<lineup::Lineup> saved, size_t shown = 0); // one, or one for each team tab
    const lineup::Lineup& edited(size_t team = 0) const { return _teams.at(team); }

private:
    void onView(int code, const engine::Payload& payload) override;
    Step change(const cells::HeadCell& cell);
    size_t shown() const;
    void showLineup();
    void showChoices();

    engine::Inject<lineup::ChangeLineupModel> _model;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    Rules _rules;
    std::vector<lineup::Lineup> _teams{1};
    std::vector<int64_t> _savedPower{0};
};

}
