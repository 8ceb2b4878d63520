#pragma once
#include "engine/base/Payload.h"
#include "engine/wiring/Wiring.h"
#include "game/app/shell/MainView.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/DebugSignal.h"

namespace game
{
class AlertMsg;
class AlertMsgSignal;
class MainSignal;
namespace guide
{
class GuideCmdSignal;
}
namespace login
{
class CreateRoleSignal;
}
namespace network
{
class SessionSignal;
}
namespace player
{
class PlayerSignal;
}
namespace resources
{
struct ResVO;
}
namespace ui
{
class UILayerSignal;
}
}

namespace game::shell
{

// Shows the root screens and overlays that the modules ask for, and triggers the first step of the start. At some events of the game
// session it also opens or closes panels, or resets the tutorial.
class MainMediator : public engine::Mediator<MainView>
{
public:
    void initialize() override;

private:
    void onMain(int code, const engine::Payload& payload);
    void onSession(int code, const engine::Payload&);
    void showQuit(bool visible);

    engine::Inject<MainSignal> _main;
    engine::Inject<login::CreateRoleSignal> _createRole;
    engine::Inject<player::PlayerSignal> _player;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<AlertMsgSignal> _alertSignal;
    engine::Inject<AlertMsg> _alert; // builds the model: before that, AlertMsg::show() does nothing
    engine::Inject<DebugSignal> _debug;
    engine::Inject<ANECmdSignal> _start;
    std::vector<std::shared_ptr<const resources::ResVO>> _loadedAhead; // images of sky and land: without them the game would begin on black
};

}
