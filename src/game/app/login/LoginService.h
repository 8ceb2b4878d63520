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
    void startEnterGame(); // as Core::params.username

private:
    static constexpr engine::Milliseconds STEP_TIMEOUT{20000};
    static constexpr int MOST_NAMES = 20; // that are tried at one wish

    void connect();
    void onGate();
    void onNoGate();
    void onArea();
    void onEntered(const char* step);
    void onCreated(bool created, const engine::Record& reply);
    void notCreated(const engine::Record& reply);
    void refused(const char* step, const char* text);
    void tryName(unsigned wish, int left);
    void expectNews(); // within STEP_TIMEOUT, or the connection is given up
    void endSteps();

    engine::Inject<network::GatewayService> _gateway;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<player::PlayerSignal> _player;
    engine::Inject<LoginSignal> _signal;
    engine::Inject<MobileLoginSignal> _screen;
    engine::Inject<MainSignal> _main;
    engine::Inject<CreateRoleSignal> _createRole;
    engine::Inject<CreateRoleModel> _name;
    engine::TimerId _begin = 0, _silence = 0;
    unsigned _wish = 0; // for a name: only the latest one counts
    bool _creating = false;
    bool _unheard = false; // a role may be there: the connection broke before the answer to its creation
};

}
