/*
 * Shows the player's three teams for defence or attack, or those of one of the opponents, on
 * panels that take turns. The view's two tab bars hold the state: `tabbar` picks the panel and the
 * stance, `targetTabbar` the opponent. Their codes go to the mediator, which reads the selection
 * back from the bars and fills the panel from the model.
 */
#include "game/features/arena/Arena15v15PrepareView.h"

#include "engine/base/Text.h"
#include "game/features/arena/HeroArenaModel.h"

namespace game::arena
{

using namespace engine;
using V = ViewSignal;

// Tabs count from 0, so this is "tab3".
static constexpr int OPPONENTS_TAB = 2;

void Arena15v15PrepareView::addToStage()
{
    buildPrepare({"arena_prepare_15v15", "btnTips", "targetInfo.btnChange", "itemNum", {"blank1.count", "blank2.count"}},
                 ARENA_15V15.helpRow);
    makeTabs(tabbar, {{"tab1", V::TYPE_SHOW_LINEUP}, {"tab2", V::TYPE_SHOW_LINEUP}, {"tab3", V::TYPE_SHOW_TARGET}});
    makeTabs(targetTabbar, {{"btnPos1", V::TYPE_TABBAR_CHANGE}, {"btnPos2", V::TYPE_TABBAR_CHANGE}, {"btnPos3", V::TYPE_TABBAR_CHANGE}});
    get("blank2")->setVisible(false);
    tabbar.signal.add(this, [this](int, const Payload&) {
        get("blank1")->setVisible(tabbar.getSelected() != OPPONENTS_TAB);
        get("blank2")->setVisible(tabbar.getSelected() == OPPONENTS_TAB);
    });
    // The payload counts teams from 0 but the control names count from 1: "blank1.team1.btnOK"
    // sends 0.
    for (int team = 0; team < ARENA_15V15.teams; ++team) press(text("blank1.team", team + 1, ".btnOK"), V::TYPE_BTN_CHANGE, team);
    // The tens digit is the team in the button's name and the units digit the team next to it:
    // btnTeam2Down sends 23. The number goes to swapLineup unchanged.
    for (const auto& [button, swap] : {std::pair{"btnTeam1Down", 12}, {"btnTeam2Up", 21}, {"btnTeam2Down", 23}, {"btnTeam3Up", 32}})
        press(button, V::TYPE_BTN_SWAP, swap);
    press("targetInfo.btnOK", V::TYPE_BTN_CHALLANGE);
    signal.dispatch(V::TYPE_ADDED_TO_STAGE);
}

void Arena15v15PrepareView::showTeam(const char* panel, int team, const OpponentVO::Heroes& heroes)
{
    const std::string cell = text(panel, ".team", team + 1);
    const int64_t power = showHeads(cell, heroes);
    // A power of 0 clears the label instead of showing a zero.
    write(cell + ".power", power ? text("战力：", power) : "");
}

void Arena15v15PrepareView::showOpponents(const Opponents& opponents, int cooldown)
{
    for (size_t i = 0; i < opponents.size(); ++i) {
        const auto& row = opponents[i].rankVO();
        const std::string tab = text("btnPos", i + 1);
        write(tab + ".name", row ? row->playerName : "");
        drawPlace(tab + ".value", row ? row->rankId : 0);
    }
    // An opponent's tab must be selected by now, as at() throws for an index outside the list.
    const OpponentVO& shown = opponents.at(size_t(targetTabbar.getSelected()));
    for (int team = 0; team < ARENA_15V15.teams; ++team) showTeam("blank2", team, shown.team(team));
    showChallenge("targetInfo.btnOK", shown, cooldown);
    showCooldown("coolDown", cooldown);
}

ArenaModel& Arena15v15PrepareMediator::model() const
{
    return *_model;
}

void Arena15v15PrepareMediator::showLineup()
{
    // While the opponents' tab is selected, stance() gives DEFENCE, so that lineup is the one
    // filled in.
    for (int team = 0; team < ARENA_15V15.teams; ++team) screen().updateLineup(team, _model->heroes(stance(), team));
}

void Arena15v15PrepareMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    // A stance serves directly as a tab index. The exchange uses the remembered stance once: after
    // a visit to the team editor from the attack tab this opens on attack, and the next time on
    // defence.
    case V::TYPE_ADDED_TO_STAGE: screen().tabbar.setSelected(std::exchange(_model->showStance, DEFENCE)); break;
    case V::TYPE_START_SHOW: return report();
    case V::TYPE_SHOW_LINEUP: return showLineup();
    case V::TYPE_SHOW_TARGET:
    case V::TYPE_TABBAR_CHANGE: showOpponents(); return report();
    case V::TYPE_BTN_CHANGE_OPPONENT:
        // Goes back to the first opponent before drawing, because showOpponents details whichever
        // one is selected.
        screen().targetTabbar.setSelected(0);
        showOpponents();
        break;
    case V::TYPE_BTN_SWAP: return _model->swapLineup(payload.integer(), stance());
    case V::TYPE_BTN_CHALLANGE: return challenge(screen().targetTabbar.getSelected());
    case V::TYPE_BTN_CHANGE:
        // Kept so that the screen reopens on the stance whose team was being changed.
        _model->showStance = stance();
        _model->showTeam = payload.integer();
        return _signal->dispatch(ArenaSignal::TYPE_SHOW_CHANGE_TEAM_15V15);
    }
    PrepareMediator::onView(code, payload);
}

}
