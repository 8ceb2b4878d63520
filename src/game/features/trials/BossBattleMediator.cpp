/*
 * Runs a boss battle as an exchange between the screen and the model. begin() fills the screen and
 * starts the battle; after that the view signals when it is ready, step() lets the model fight on,
 * and the model's signals return through onBattle() or as moves for showMove(). The battle belongs
 * to the view's mode and is only pointed to here.
 */
#include "game/features/trials/BossBattleMediator.h"

#include "game/features/trials/BossBattleModel.h"
#include "game/features/trials/BossMode.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::trials
{

using namespace engine;
using battle::BattleSignal;

void BossBattleMediator::initialize()
{
    // Has to come first: the subscriptions below and the handlers use `_battle` without a test for
    // null.
    _battle = &view->mode.battle();
    // One handler serves all three sources and tells them apart by the code alone, so their codes
    // must differ.
    for (BaseSignal* signal :
         std::initializer_list<BaseSignal*>{&_battle->signal, &_battle->battleReport.signal, &_battle->soldiersA.signal})
        signal->add(this, &BossBattleMediator::onBattle);
    _battle->battleRunning.signal.add(this, [this](int code, const Payload& move) {
        if (code == BattleSignal::TYPE_DO_ONCE_FIGHT_CLIP) view->showMove(*move.as<battle::BattleMovesVO>());
    });
}

void BossBattleMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: begin(); break;
    // The end of a tween and the call for the next soldier both mean that the screen is ready for
    // another move.
    case ViewSignal::TYPE_TWEEN_FINISH:
    case ViewSignal::TYPE_NEXT_SOLDIER_DO_FIGHT: step(); break;
    case ViewSignal::TYPE_GET_NEXT_FIGHT_SOLDIER: _battle->getNextFightSoldier(); break;
    case ViewSignal::TYPE_BTN_CLOSE: _battle->quickFinish(); break;
    case ViewSignal::TYPE_BTN_CONTINUE:
        tellGuide(view->mode.reportsPanel);
        _battle->toPrepare().raise();
        break;
    }
}

void BossBattleMediator::onBattle(int code, const Payload& payload)
{
    const battle::BattleReportVO& report = _battle->battleReport;
    const battle::BattleSoldiersVO& team = _battle->soldiersA;
    switch (code) {
    case BattleSignal::TYPE_SET_NEXT_SHOT_SOLDIER:
        // A payload that is no soldier gives null and leaves the marked soldier as it is.
        if (auto* soldier = payload.as<battle::BattleSoldierVO>()) view->setNextShotSoldier(*soldier);
        break;
    case BattleSignal::TYPE_BATTLE_FINISHED:
        stop(_result); // the player may stop a battle that has just ended
        // A stopped view gets its result at once. Otherwise it waits LAST_BLOW, and `_result`
        // keeps the timer so that a second finish can cancel it and the result is not shown twice.
        if (view->isStopped())
            showResult();
        else
            _result = after(Milliseconds(LAST_BLOW), &BossBattleMediator::showResult);
        break;
    case VOSignal::TYPE_BATTLE_ROUND_CHANGE:
        view->updateRound(report.roundCurr(), report.roundTotal);
        // The effect is given the rounds that are left: in round 4 of 15 that is 11.
        view->showRoundEffect(report.roundTotal - report.roundCurr());
        break;
    case VOSignal::TYPE_BATTLE_SHOT_CHANGE: view->updateShot(report.shotCurr(), report.shotTotal); break;
    case VOSignal::TYPE_BATTLE_ALIVE_CHANGE: view->updateAlive(team.aliveCount(), team.aliveTotal); break;
    case VOSignal::TYPE_BATTLE_HP_CHANGE: view->updateTotalHP(team.hpCurr(), team.hpTotal); break;
    }
}

void BossBattleMediator::begin()
{
    const auto& enemies = _battle->soldiersB.arrSoldiers;
    // Without enemies the view gets null in place of the first one.
    view->updateMonster(enemies.empty() ? nullptr : enemies.front().get(), _battle->bossSkin());
    view->updateAlive(_battle->soldiersA.aliveCount(), _battle->soldiersA.aliveTotal);
    view->updateRound(_battle->battleReport.roundCurr(), _battle->battleReport.roundTotal);
    view->updateShot(_battle->battleReport.shotCurr(), _battle->battleReport.shotTotal);
    view->updateTeams(_battle->getFirstBattle());
    view->statisticsInit(_battle->combatDamage);
    // Starts only now, so that the changes it announces meet a screen that already has its first
    // figures.
    _battle->startOnceBattle();

    after(Milliseconds(view->mode.barsAt), [this] { view->initTotalHP(); });
    // Both delays count from the start and not from each other: with barsAt at 500 and firstMoveAt
    // at 1200, the team effect would follow the bars after 700 ms.
    after(Milliseconds(view->mode.firstMoveAt), [this] {
        view->showTeamShowEffect();
        tellGuide(view->mode.guided);
    });
}

// A move of the boss asks for the next one before goToNextFight() returns. This loop plays it afterwards: nesting could fill the stack.
void BossBattleMediator::step()
{
    ++_steps;
    if (_steps > 1) return; // the loop below is running already, and plays this move too
    // The count drops only after a move has returned, so it is at least 1 while one runs, and that
    // turns nested calls away. If the first move asks for another, the count goes from 1 to 2,
    // back to 1, and the loop plays the second before it ends at 0.
    for (; _steps > 0; --_steps) _battle->goToNextFight();
}

void BossBattleMediator::showResult()
{
    view->showBattleFinished(_battle->combatDamage);
    tellGuide(view->mode.guided);
}

// The caller passes the flag of the mode that says whether this moment matters to the tutorial:
// `guided` for the first move and the result, `reportsPanel` for the continue button.
void BossBattleMediator::tellGuide(bool concerned)
{
    if (concerned) _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
