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

// Base of the editors' mediators: edits a copy of the saved line-ups, which the subclass loads and saves.
class LineupMediator : public engine::Mediator<LineupView>
{
protected:
    struct Rules {
        size_t places = 5;                // for heroes
        int profession = 0, mainProp = 0; // only these skins and heroes are offered, unless a tab chooses others; 0: all
        bool strongestFirst = false;      // false: the heroes stand in the order in which they were chosen
    };
    enum Step { KIND_CHOSEN, HERO_CHOSEN, OTHER_CHANGE };

    virtual void open() = 0; // called when the view is built; has to call edit()
    virtual void save() = 0;
    virtual void close() = 0;
    virtual void did(Step) {} // after each step, for the tutorial; HERO_CHOSEN also if the line-up was full

    void edit(const Rules& rules, std::vector<lineup::Lineup> saved, size_t shown = 0); // saved: one line-up, or one for each team tab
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
