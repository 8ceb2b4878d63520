#pragma once
#include "game/toolkit/cells/CountDown.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/BattleTeam.h"

namespace game::battle
{
class BattleSoldiersVO;
class CombatDamageVO;
}

namespace game::widgets
{

class BattleResultView;

// Base of the screens that replay a battle of five against five: "team1", "team2" and "countDown", and the result that covers them.
//
//   buildBattle("arena_fight_5V5", "arena_result_5V5");
//   press("btnClose", ViewSignal::TYPE_BTN_QUICK);
//   _result->press("btnReturn", ViewSignal::TYPE_BTN_CONTINUE);
class TeamBattleView : public ui::UILayerScreen
{
public:
    static BattleTeam::Soldiers inOrder(const battle::BattleSoldiersVO& side);

    void updateSelf(const BattleTeam::Soldiers& soldiers) { _own.updateSoldier(soldiers); }
    void updateMonster(const BattleTeam::Soldiers& soldiers) { _enemies.updateSoldier(soldiers); }
    void updateSides(const battle::BattleSoldiersVO& own, const battle::BattleSoldiersVO& enemy); // in the order of `arrSoldiers`
    void setBattleTime(battle::BattleTimeVO& clock) { _countDown.setDigital(&clock); }
    void showBattleFinished(battle::CombatDamageVO& damage);
    void hideBattleFinish();

protected:
    void buildBattle(const std::string& layout, const std::string& resultLayout);
    void removeFromStage() override { _countDown.setDigital(nullptr); }

    BattleResultView* _result = nullptr;

private:
    BattleTeam _own, _enemies;
    cells::CountDown _countDown;
};

}
