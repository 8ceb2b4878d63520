/*
 * Edits a working copy of the line-ups and redraws the view from it. View signals arrive in
 * onView(), which calls the subclass's hooks or hands the tapped head to change(); showLineup()
 * then refreshes slots and power, and showChoices() the candidates. edit() has to run before the
 * other steps, as it fills _teams and _savedPower side by side, and both are indexed by the
 * selected team tab.
 */
#include "game/toolkit/widgets/LineupMediator.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/lineup/ChangeLineupModel.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/widgets/HeadGrid.h"

namespace game::widgets
{

using namespace engine;
using lineup::Lineup;

void LineupMediator::edit(const Rules& rules, std::vector<Lineup> saved, size_t shown)
{
    _rules = rules;
    _teams = std::move(saved);
    _savedPower.clear();
    for (Lineup& team : _teams) {
        team.heroes = _model->getHerosCardID(_model->herosOf(team.heroes));
        // The power before any change, kept so that showPower() can tell whether the edited team
        // is now stronger.
        _savedPower.push_back(_model->power(team));
    }
    // The tab is selected before the two redraws, because both ask shown() which team to draw.
    view->teamTabs.setSelected(int(shown));
    showLineup();
    showChoices();
}

void LineupMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: open(); break;
    case ViewSignal::TYPE_BTN_CLOSE: close(); break;
    case ViewSignal::TYPE_BTN_CHANGE: save(); break;
    case ViewSignal::TYPE_TABBAR_CHANGE: showLineup(); break;
    case ViewSignal::TYPE_BTN_TABBAR_1:
    case ViewSignal::TYPE_BTN_TABBAR_2: showChoices(); break;
    case ViewSignal::TYPE_BTN_TABBAR_3:
        showChoices();
        did(KIND_CHOSEN);
        break;
    case ViewSignal::TYPE_CHANGE_TEAM_CELL: {
        const Step step = change(*payload.as<cells::HeadCell>());
        // Slots and candidates are both redrawn before did(), so the tutorial hook meets the view
        // in its new state.
        showLineup();
        showChoices();
        did(step);
    }
    }
}

LineupMediator::Step LineupMediator::change(const cells::HeadCell& cell)
{
    Lineup& team = _teams[shown()];
    const Payload subject = cell.subject();
    if (subject.is<heroes::HeroVO>()) {
        const int card = subject.as<heroes::HeroVO>()->heroCardId();
        if (cell.fighting) {
            std::erase(team.heroes, card);
            return OTHER_CHANGE;
        }
        // Fullness is tested before duplicates: with 5 places and 5 heroes, even a hero who is
        // already in the team brings the toast.
        if (team.heroes.size() >= _rules.places)
            _flyWords->toast("出战阵容已满");
        else if (!team.holds(card))
            team.heroes.push_back(card);
        return HERO_CHOSEN;
    }
    if (subject.is<player::PlayerSkinDataVO>()) {
        const auto* skin = subject.as<player::PlayerSkinDataVO>();
        team.profession = skin->profession;
        team.skinId = skin->skinInfo()->skinid;
    } else if (!subject.isNothing()) {
        team.profession = team.skinId = 0;
    }
    return OTHER_CHANGE;
}

size_t LineupMediator::shown() const
{
    // A negative selection counts as the first team, and one past the end as the last: with a
    // single line-up, both -1 and 2 give 0. _teams must not be empty, or size() - 1 would wrap
    // around.
    return std::min(size_t(std::max(view->teamTabs.getSelected(), 0)), _teams.size() - 1);
}

void LineupMediator::showLineup()
{
    Lineup& team = _teams[shown()];
    auto heroes = _model->herosOf(team.heroes);
    if (_rules.strongestFirst) _model->sortByPower(heroes);
    // The drawn order is written back, so edited() hands the subclass the heroes in the order the
    // player sees, sorted by power if the rules ask for it.
    team.heroes = _model->getHerosCardID(heroes);
    view->showLineup(team.skinId, heroes);
    view->showPower(_savedPower[shown()], _model->power(team));
}

void LineupMediator::showChoices()
{
    if (view->offersSkins()) {
        const int tab = view->skinTabs.getSelected();
        // Tab 0 falls back to the profession of the rules; tab 2 gives PROFESSION_11 + 1, so the
        // tabs rely on consecutive profession numbers.
        const int profession = tab > 0 ? PlayerType::PROFESSION_11 + tab - 1 : _rules.profession;
        return view->grid().showPlayerSkins(_model->playerSkinsByProfession(profession), _teams[shown()].skinId);
    }
    // Heroes of every line-up count as placed, not just those of the one shown.
    std::vector<int> placed;
    for (const Lineup& team : _teams) placed.insert(placed.end(), team.heroes.begin(), team.heroes.end());
    const int tab = view->heroTabs.getSelected();
    view->grid().showHeros(_model->herosByMainProp(tab > 0 ? tab : _rules.mainProp), placed);
}

}
