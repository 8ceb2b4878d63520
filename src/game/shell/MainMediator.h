#pragma once
#include "engine/base/Payload.h"
#include "engine/wiring/Wiring.h"
#include "game/shell/MainView.h"

namespace game
{
class AlertMsg;
class AlertMsgSignal;
class MainSignal;
namespace login
{
class ANECmdSignal;
class CreateRoleSignal;
}
namespace player
{
class PlayerSignal;
}
namespace ui
{
class UILayerSignal;
}
}

namespace game::shell
{

class DebugSignal;

// Shows on the root what the rooms ask for, and begins the start.
class MainMediator : public engine::Mediator<MainView>
{
public:
    void initialize() override;

private:
    void onMain(int code, const engine::Payload& payload);
    void showQuit(bool visible);

    engine::Inject<MainSignal> _main;
    engine::Inject<login::CreateRoleSignal> _createRole;
    engine::Inject<player::PlayerSignal> _player;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<AlertMsgSignal> _alertSignal;
    engine::Inject<AlertMsg> _alert; // alerts can be raised from now on
    engine::Inject<DebugSignal> _debug;
    engine::Inject<login::ANECmdSignal> _start;
};

}
