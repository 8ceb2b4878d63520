#pragma once
#include "game/features/arena/BattleMediator.h"
#include "game/features/arena/HeroArenaModel.h"
#include "game/toolkit/widgets/TeamBattleView.h"

namespace game::arena
{

class SeriesResultView;

// The replay of the three battles of a 15v15 challenge, each with its result, and then the result of them all.
class Arena15v15BattleView : public widgets::TeamBattleView
{
public:
    void showNumber(int battle); // from 1
    void enableNext(bool enabled);
    void showResult2(const std::string& self, const std::string& enemy, int wins);

protected:
    void addToStage() override;

private:
    SeriesResultView* _series = nullptr;
};

class Arena15v15BattleMediator : public BattleMediator<Arena15v15BattleView, Arena15v15Model>
{
    void showFighters(battle::BattleReceiver& battle) override;
    void onSignal(int code, const engine::Payload& payload) override;

    engine::Inject<player::PlayerVO> _player;
};

}
