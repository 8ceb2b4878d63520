#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/character/PlayerView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::hints
{
class GuidePlayerModel;
}
namespace game::player
{
class PlayerModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::character
{

// Closes the player's screen, lights the dots of its tabs, and tells the tutorial what the player has done there.
class PlayerMediator : public engine::Mediator<PlayerView>
{
public:
    void destroy() override;

private:
    void onView(int code, const engine::Payload&) override;
    void followFlags();

    engine::Inject<player::PlayerModel> _model;
    engine::Inject<hints::GuidePlayerModel> _hints;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
