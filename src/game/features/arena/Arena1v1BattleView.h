#pragma once
#include "game/features/arena/Arena1v1Model.h"
#include "game/features/arena/BattleMediator.h"
#include "game/toolkit/cells/CountDown.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::player
{
class PlayerSkinDataVO;
class PlayerSkinModel;
}
namespace game::widgets
{
class PlayerSkinFrame;
}

namespace game::arena
{

class DuelResultView;

// The replay of a 1v1 battle: two cards that hop as they attack, and show the damage that they take.
class Arena1v1BattleView : public ui::UILayerScreen
{
public:
    void updateShow(player::PlayerSkinDataVO* skin, const OpponentVO& target);
    void updateSoldier(const battle::BattleSoldiersVO& own, const battle::BattleSoldiersVO& enemy); // shows the first fighter of each side
    void setBattleTime(battle::BattleTimeVO& clock) { _countDown.setDigital(&clock); }
    void showBattleFinished(battle::CombatDamageVO& damage);

protected:
    void addToStage() override;
    void removeFromStage() override { _countDown.setDigital(nullptr); }

private:
    void follow(size_t side, const battle::BattleSoldiersVO& soldiers);
    void showHit(size_t side, const battle::BattleSoldierVO& soldier);

    std::array<widgets::PlayerSkinFrame*, 2> _cards{};
    DuelResultView* _result = nullptr;
    cells::CountDown _countDown;
};

class Arena1v1BattleMediator : public BattleMediator<Arena1v1BattleView, Arena1v1Model>
{
    void showFighters(battle::BattleReceiver& battle) override;

    engine::Inject<player::PlayerSkinModel> _skins;
};

}
