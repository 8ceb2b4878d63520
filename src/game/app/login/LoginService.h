#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"

namespace game
{
class MainSignal;
namespace network
{
class GatewayService;
class SessionSignal;
}
namespace player
{
class PlayerSignal;
}
}

namespace game::login
{

class CreateRoleModel;
class CreateRoleSignal;
class LoginSignal;
class MobileLoginSignal;

// The way into the game server that Core::params name: gate, area server, then the entry or the creation of a role. A server that
// keeps silent on the way counts as a lost connection.
class LoginService : public engine::Listener
{
public:
    void initialize();

    void login();
    void logout(); // and everything that belongs to the account is forgotten

    // For the creation of a role.
    void getValidName(); // proposes a name that is free
    void stayConnected();
    void startEnterGame(); // creates the role with the name Core::params.username, and enters with it

private:
    static constexpr engine::Milliseconds STEP_TIMEOUT{20000};
    static constexpr int MOST_NAMES = 20; // names tried for one proposal

    void connect();
    void onGate();
    void onNoGate();
    void onArea();
    void onEntered(const char* step);
    void onCreated(bool created, const engine::Record& reply);
    void notCreated(const engine::Record& reply);
    void refused(const char* step, const char* text);
    void tryName(unsigned request, int left);
    void expectNews(); // restarts the time-out: when it runs out, the connection counts as lost
    void endSteps();

    engine::Inject<network::GatewayService> _gateway;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<player::PlayerSignal> _player;
    engine::Inject<LoginSignal> _signal;
    engine::Inject<MobileLoginSignal> _screen;
    engine::Inject<MainSignal> _main;
    engine::Inject<CreateRoleSignal> _createRole;
    engine::Inject<CreateRoleModel> _name;
    engine::TimerId _connectDelay = 0, _stepTimeout = 0;
    unsigned _nameRequest = 0; // number of the latest getValidName(): replies to earlier ones are ignored
    bool _creating = false;
    bool _roleMayExist = false; // the connection was lost while the role was being created
};

}
