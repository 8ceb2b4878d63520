/*
 * Three signals, from the view, the model and the arena, feed one handler that takes a battle
 * screen from its first picture to the way back. The fighters are drawn when the view reaches the
 * stage, but the moves begin only with the later start signal. The model's finish signals then
 * bring the damage for the result, and the continue button leads out. Derived mediators supply
 * showFighters() and can call play() to show and start the battle that the model holds at that
 * moment.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/arena/ArenaModel.h"
#include "game/mirror/battle/BattleReceiver.h"
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::arena
{

// Base of the battle screens' mediators: starts the replay, shows its result, and leads back to the arena.
template<class View, class Model>
class BattleMediator : public engine::Mediator<View>
{
public:
    void initialize() override
    {
        // The handler tells the three sources apart by the code alone, so the codes it switches on
        // must not overlap.
        this->view->signal.add(this, &BattleMediator::onSignal);
        _model->battleSignal.add(this, &BattleMediator::onSignal);
        _signal->add(this, &BattleMediator::onSignal);
    }

protected:
    virtual void showFighters(battle::BattleReceiver& battle) = 0;

    virtual void onSignal(int code, const engine::Payload& payload)
    {
        switch (code) {
        case ViewSignal::TYPE_ADDED_TO_STAGE: _model->resetInfo(); return showFighters(_model->playing());
        case ViewSignal::TYPE_START_SHOW: report(); return start(); // not earlier: nobody would see the first moves
        case ViewSignal::TYPE_BTN_QUICK: return _model->quickFinish();
        case ViewSignal::TYPE_BTN_CONTINUE: return leave();
        case battle::BattleSignal::TYPE_BATTLE_FINISHED_ONE:
        case battle::BattleSignal::TYPE_BATTLE_FINISHED:
            // Both finish codes have to carry a CombatDamageVO, as the view takes it by reference.
            this->view->showBattleFinished(*payload.as<battle::CombatDamageVO>());
            return report();
        }
    }

    void play()
    {
        showFighters(_model->playing());
        start();
    }

    void start()
    {
        battle::BattleReceiver& battle = _model->playing();
        battle.startOnceBattle();
        this->view->setBattleTime(battle.battleRunning.battleTime);
    }

    void leave()
    {
        const ArenaRow& arena = _model->arena;
        // PrepareMediator answers battleLeft by redrawing its screen; the signal goes out before
        // the battle panel is closed.
        _signal->dispatch(arena.event.battleLeft);
        _panels->close(arena.battlePanel);
        if (arena.event.battleLeft != arena.event.showPrepare) report(); // otherwise the prepare page opens anew, and reports by itself
    }

    void report() { _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); }

    engine::Inject<Model> _model;

private:
    engine::Inject<ArenaSignal> _signal;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
