#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/mainui/MainUILayer.h"

namespace game
{
class ReputationSignal;
class ShowButtonSignal;
class ShowNewSignal;
class SunmarkSignal;
}
namespace game::guide
{
class GuideArrowModel;
class GuideCmdSignal;
class GuideRewardModel;
}
namespace game::network
{
class SessionSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::mainui
{

// Opens the panel of each button of the main screen, and shows the red dots and the buttons that other features ask for.
class MainUIMediator : public engine::Mediator<MainUILayer>
{
public:
    void initialize() override;

private:
    void onTap(int code, const engine::Payload&);
    void onNew(int code, const engine::Payload& shows);
    void clearDots(); // called at a logout, as the dots concern the player who leaves
    void onButton(int code, const engine::Payload& shows);
    void onReputation(int code, const engine::Payload& rows);

    engine::Inject<ui::UILayerSignal> uiLayerSignal;
    engine::Inject<player::PlayerVO> playerVO;
    engine::Inject<ShowNewSignal> showNewSignal;
    engine::Inject<ShowButtonSignal> showButtonSignal;
    engine::Inject<ReputationSignal> reputationSignal;
    engine::Inject<SunmarkSignal> sunmarkSignal;
    engine::Inject<guide::GuideCmdSignal> guideCmdSignal;
    engine::Inject<guide::GuideArrowModel> guideArrowModel;
    engine::Inject<guide::GuideRewardModel> guideRewardModel;
    engine::Inject<network::ServerTimeModel> serverTimeModel;
    engine::Inject<network::ServerTimeSignal> serverTimeSignal;
    engine::Inject<network::SessionSignal> sessionSignal;
};

}
