/*
 * Assembles a battle screen from two teams, a countdown and a result overlay, and passes the
 * battle's data on to them. buildBattle() has to run before the result is shown or hidden.
 */
#include "game/toolkit/widgets/TeamBattleView.h"

#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/toolkit/widgets/BattleResultView.h"

namespace game::widgets
{

BattleTeam::Soldiers TeamBattleView::inOrder(const battle::BattleSoldiersVO& side)
{
    BattleTeam::Soldiers soldiers;
    // Soldiers of type 0 are left out and later ones move up. The list holds plain pointers, valid
    // only while the side keeps its soldiers.
    for (const auto& soldier : side.arrSoldiers)
        if (soldier->type()) soldiers.push_back(soldier.get());
    return soldiers;
}

void TeamBattleView::updateSides(const battle::BattleSoldiersVO& own, const battle::BattleSoldiersVO& enemy)
{
    updateSelf(inOrder(own));
    updateMonster(inOrder(enemy));
}

void TeamBattleView::buildBattle(const std::string& layout, const std::string& resultLayout)
{
    build(layout);
    _own.setBox(*get("team1"));
    _enemies.setBox(*get("team2"));
    _countDown.setBox(*get("countDown"));
    // The overlay gets this screen's signal, so presses on it arrive like the screen's own.
    _result = make<BattleResultView>(signal, resultLayout);
}

void TeamBattleView::showBattleFinished(battle::CombatDamageVO& damage)
{
    _result->updateResult(damage);
}

void TeamBattleView::hideBattleFinish()
{
    _result->setVisible(false);
}

}
