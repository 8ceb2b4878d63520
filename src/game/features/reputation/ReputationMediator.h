#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/reputation/ReputationModel.h"
#include "game/features/reputation/ReputationView.h"

namespace game::network
{
class GatewayReqSignal;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::reputation
{

// Browses the levels as far as the next tier, asks for rises and rewards, and leads to the panel of a task and back.
class ReputationMediator : public engine::Mediator<ReputationView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& task) override;
    void onModel(int code, const engine::Payload&);
    bool goesOn(); // the finger that has just pressed a task's button
    void browse(int level);
    void updateProgress();
    void rise();
    void goTo(const TaskVO& task);

    int _index = 0;      // the level on show
    double _tapped = -1; // when a task's button last was

    engine::Inject<ReputationModel> _model;
    engine::Inject<ReputationSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcReputationAssistModel> _levels;
    engine::Inject<tables::StcGrowUpPropPlayerModel> _playerBonuses;
    engine::Inject<tables::StcGrowUpPropHeroModel> _heroBonuses;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
