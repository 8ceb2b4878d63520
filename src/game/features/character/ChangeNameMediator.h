#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/character/ChangeNameView.h"

namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::character
{

// Checks a new name and sends it. The dialog closes once the player's name has changed.
class ChangeNameMediator : public engine::Mediator<ChangeNameView>
{
public:
    void initialize() override;

private:
    void onNews(int code, const engine::Payload& payload); // called for the signals of the view and of the player
    void confirm(const std::string& typed);

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
