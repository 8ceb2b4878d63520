/*
 * Fills the 5v5 prepare screen and answers its buttons. The view draws the opponents' cells and
 * the defending team, and its presses reach the mediator's onView() as codes. Codes that the
 * mediator does not handle itself go on to PrepareMediator.
 */
#include "game/features/arena/Arena5v5PrepareView.h"

#include "engine/base/Text.h"
#include "game/features/arena/HeroArenaModel.h"
#include "game/services/core/StringFormatting.h"

namespace game::arena
{

using namespace engine;

void Arena5v5PrepareView::addToStage()
{
    buildPrepare({"arena_prepare_5v5", "btnTips", "selfInfo.btnChange", "itemNum", {"selfInfo.count"}}, ARENA_5V5.helpRow);
    press("defTeam.btnChange", ViewSignal::TYPE_BTN_CHANGE);
    // Slots count from 0 but cells from 1: slot 2 belongs to "enemy003.btnOK".
    for (int slot = 0; slot < 3; ++slot) press(text("enemy00", slot + 1, ".btnOK"), ViewSignal::TYPE_BTN_CHALLANGE, slot);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void Arena5v5PrepareView::showOpponents(const Opponents& opponents, int cooldown)
{
    for (size_t i = 0; i < opponents.size(); ++i) {
        const auto& row = opponents[i].rankVO();
        const std::string cell = text("enemy00", i + 1);
        const int64_t power = showHeads(cell, opponents[i].team(0));
        write(cell + ".name", row ? row->playerName : "");
        // A total of 0 leaves the label blank instead of showing a zero.
        write(cell + ".power", power ? "战力：" + StringFormatting::formatNumber2a(double(power)) : "");
        showPlace(cell + ".scr1", row ? row->rankId : 0);
        showChallenge(cell + ".btnOK", opponents[i], cooldown);
        // A cell without a known opponent gets 0 in place of the running cooldown.
        showCooldown(cell + ".coolDown", row ? cooldown : 0);
    }
}

void Arena5v5PrepareView::updateDefLineup(const OpponentVO::Heroes& heroes)
{
    showPower("defTeam.power", showHeads("defTeam", heroes));
}

ArenaModel& Arena5v5PrepareMediator::model() const
{
    return *_model;
}

void Arena5v5PrepareMediator::showLineup()
{
    static_cast<Arena5v5PrepareView*>(view)->updateDefLineup(_model->heroes(DEFENCE, 0));
}

void Arena5v5PrepareMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_START_SHOW: return report();
    case ViewSignal::TYPE_BTN_CHANGE: return _signal->dispatch(ArenaSignal::TYPE_SHOW_CHANGE_TEAM_5V5);
    case ViewSignal::TYPE_BTN_CHALLANGE:
        // On false the player has already been told why by checkTickets(), so nothing more is
        // shown here.
        if (!_model->checkTickets()) return;
        // Copied before the dispatch, so that listeners find the chosen opponent in
        // challageTarget.
        _model->challageTarget.copy(_model->matchmaker.opponents().at(size_t(payload.integer())));
        return _signal->dispatch(ArenaSignal::TYPE_SHOW_CHALLENGE_5V5);
    default: return PrepareMediator::onView(code, payload);
    }
}

}
