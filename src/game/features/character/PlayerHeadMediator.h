#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/character/PlayerHeadView.h"

namespace game::network
{
class GatewayReqSignal;
class SessionSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
struct StcPlayerHeadIconModel;
struct StcPlayerSkinNameModel;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::character
{

// Shows a chosen head icon at once, and tells the server when the picker closes. A choice that was never sent is taken back.
class PlayerHeadMediator : public engine::Mediator<PlayerHeadView>
{
public:
    void initialize() override;
    void destroy() override;

private:
    void onNews(int code, const engine::Payload& payload); // called for the signals of the view, the player and the session
    int shownIcon() const;
    void pick(int id);
    void sendChoice();

    std::optional<int> _iconBefore; // before the player's choice; none if there is no choice to send

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcPlayerHeadIconModel> _icons;
    engine::Inject<tables::StcPlayerSkinNameModel> _skins;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
