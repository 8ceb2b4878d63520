/*
 * Replays a dream fight and leads back to the preparation panel. The mediator fills both teams
 * when the screen is built, starts the fight only at TYPE_START_SHOW, and shows the result when
 * the model reports the end. It keeps no battle state of its own: teams, time and damage are read
 * from the model.
 */
#include "game/features/dream/EmeraldDreamBattleView.h"

#include "game/features/dream/EmeraldDreamModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/BattleResultView.h"

namespace game::dream
{

using namespace engine;
using guide::GuideCmdSignal;

void EmeraldDreamBattleView::addToStage()
{
    buildBattle("fightScene_feicui", "feicuiResult");
    // This button does not leave the screen: its code has the mediator call quickFinish, and the
    // result's return button leads back.
    press("btnClose", ViewSignal::TYPE_BTN_QUICK);
    _result->press("btnReturn", ViewSignal::TYPE_BTN_CONTINUE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void EmeraldDreamBattleMediator::initialize()
{
    _model->signal.add(this, &EmeraldDreamBattleMediator::onBattle);
}

// The first slot is the player's. It is null if the heroes fight alone.
widgets::BattleTeam::Soldiers EmeraldDreamBattleMediator::ownSide() const
{
    widgets::BattleTeam::Soldiers side{nullptr};
    for (const auto& soldier : _model->soldiersA.arrSoldiers) {
        if (soldier->player()) side.front() = soldier.get();
        // Heroes are appended behind slot 0, so a player and two heroes give three entries,
        // whatever order the soldiers come in.
        if (soldier->hero()) side.push_back(soldier.get());
    }
    return side;
}

void EmeraldDreamBattleMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->updateSelf(ownSide());
        view->updateMonster(view->inOrder(_model->soldiersB));
        break;
    case ViewSignal::TYPE_START_SHOW:
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        _model->startOnceBattle(); // not earlier: nobody would see the first moves
        view->setBattleTime(_model->battleRunning.battleTime);
        break;
    case ViewSignal::TYPE_BTN_QUICK: _model->quickFinish(); break;
    case ViewSignal::TYPE_BTN_CONTINUE:
        _panels->open(ui::UILayerSignal::TYPE_SHOW_EMERALD_DREAM_PREPARE);
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
        break;
    }
}

void EmeraldDreamBattleMediator::onBattle(int code, const Payload&)
{
    if (code != battle::BattleSignal::TYPE_BATTLE_FINISHED) return;
    view->showBattleFinished(_model->combatDamage);
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
