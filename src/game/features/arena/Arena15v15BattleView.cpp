/*
 * Shows the battles of a 15v15 challenge one by one and then the result of the series. The view
 * turns button presses into ViewSignal codes, and the mediator passes these to the model or
 * handles them itself. The model's ArenaSignal codes come back through the same onSignal, to play
 * the next battle or to show the final result.
 */
#include "game/features/arena/Arena15v15BattleView.h"

#include "engine/base/Text.h"
#include "game/features/arena/SeriesResultView.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/widgets/BattleResultView.h"

namespace game::arena
{

using battle::BattleSignal;

void Arena15v15BattleView::addToStage()
{
    buildBattle("arena_fight_15V15", "arena_result_15V15_1");
    _series = make<SeriesResultView>(signal);
    press("btnClose", ViewSignal::TYPE_BTN_FINISH);
    press("btnNext", ViewSignal::TYPE_BTN_CONTINUE);
    _result->press("btnFinish", ViewSignal::TYPE_BTN_QUIT);
    // The result panel has a btnNext of its own with a different code: this one leads to
    // doNextRound, the one above to quickContinue.
    _result->press("btnNext", ViewSignal::TYPE_BTN_NEXT);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void Arena15v15BattleView::showNumber(int battle)
{
    if (has("number")) write("number", engine::text("第 ", battle, " 场"));
}

void Arena15v15BattleView::enableNext(bool enabled)
{
    _result->enable("btnNext", enabled);
}

void Arena15v15BattleView::showResult2(const std::string& self, const std::string& enemy, int wins)
{
    // The result of the last single battle would otherwise stay up together with that of the
    // series.
    hideBattleFinish();
    _series->updateResult(self, enemy, wins);
}

void Arena15v15BattleMediator::showFighters(battle::BattleReceiver& battle)
{
    view->updateSides(battle.soldiersA, battle.soldiersB);
    // The model counts battles from 0 and the label from 1, so index 0 is shown as battle 1.
    view->showNumber(_model->playingIndex() + 1);
    view->hideBattleFinish();
}

void Arena15v15BattleMediator::onSignal(int code, const engine::Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_BTN_FINISH: return _model->quickFinish();
    case ViewSignal::TYPE_BTN_CONTINUE: return _model->quickContinue();
    case ViewSignal::TYPE_BTN_NEXT: return _model->doNextRound();
    case ViewSignal::TYPE_BTN_QUIT: return _model->showResult2();
    case ViewSignal::TYPE_BTN_DO: return leave();
    case ArenaSignal::TYPE_BATTLE_DO_NEXT: return play();
    case ArenaSignal::TYPE_SHOW_RESULT_2: {
        const auto& enemy = _model->challageTarget.rankVO();
        // Without a rank row for the opponent the name is left empty.
        view->showResult2(_player->name(), enemy ? enemy->playerName : "", payload.integer());
        return report();
    }
    case BattleSignal::TYPE_BATTLE_START:
    case BattleSignal::TYPE_BATTLE_FINISHED_ONE:
    // These codes break instead of returning, so that they still reach the base below.
    case BattleSignal::TYPE_BATTLE_FINISHED: view->enableNext(_model->nextBattleReady()); break; // the base shows the result
    }
    BattleMediator::onSignal(code, payload);
}

}
