/*
 * Joins the 5v5 replay screen to Arena5v5Model through BattleMediator; the mediator adds only the
 * step that hands both sides' soldiers to the view.
 */
#pragma once
#include "game/features/arena/BattleMediator.h"
#include "game/features/arena/HeroArenaModel.h"
#include "game/toolkit/widgets/TeamBattleView.h"

namespace game::arena
{

// The replay of a 5v5 battle.
class Arena5v5BattleView : public widgets::TeamBattleView
{
protected:
    void addToStage() override;
};

class Arena5v5BattleMediator : public BattleMediator<Arena5v5BattleView, Arena5v5Model>
{
    void showFighters(battle::BattleReceiver& battle) override { view->updateSides(battle.soldiersA, battle.soldiersB); }
};

}
