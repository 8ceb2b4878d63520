/*
 * Leads from a chosen server into the game by a chain of callbacks: login() closes the old socket,
 * connect() opens a new one, onGate() sends the user id, and onArea() either enters with the
 * existing role or calls up the creation of one. One shared timer guards the waits on this way;
 * expectNews() restarts it and endSteps() stops it. Core::params must hold the host, port and user
 * id before login() is called. The session signal steers from outside: a lost connection or a
 * logout ends the steps, and a retry calls login().
 */
#include "game/app/login/LoginService.h"

#include "engine/base/Text.h"
#include "game/app/login/CreateRoleModel.h"
#include "game/app/login/LoginSignal.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/RandomName.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/MainSignal.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/INetwork.h"
#include "game/services/network/SessionSignal.h"

namespace game::login
{

using engine::Milliseconds;
using engine::Payload;
using engine::Record;
using network::SessionSignal;

static void trace(const std::string& line)
{
    network::INetworkInst::network().addDebug(line);
}

static std::string server()
{
    return engine::text("连接服务器", Core::params.host(), ":", Core::params.port());
}

void LoginService::initialize()
{
    _session->add(this, [this](int code, const Payload&) {
        // Must come before endSteps(), which clears _creating: a request cut off under way may
        // still have created the role on the server.
        if (code == SessionSignal::TYPE_CONNECTION_LOST && _creating) _roleMayExist = true;
        if (code == SessionSignal::TYPE_LOGOUT) _roleMayExist = false;
        if (code == SessionSignal::TYPE_CONNECTION_LOST || code == SessionSignal::TYPE_LOGOUT) endSteps();
        if (code == SessionSignal::TYPE_LOGIN_RETRY) login();
    });
    _player->add(this, [this](int code, const Payload&) {
        if (code == player::PlayerSignal::TYPE_PLAYER_DATA_INITED) endSteps();
    });
}

void LoginService::endSteps()
{
    stop(_connectDelay);
    stop(_stepTimeout);
    _creating = false;
}

void LoginService::expectNews()
{
    stop(_stepTimeout);
    _stepTimeout = after(STEP_TIMEOUT, [this] { _gateway->loseConnection(); });
}

void LoginService::login()
{
    endSteps();
    _gateway->closeSocket(); // from now on no request asks whether to connect again
    // The timer is kept so that endSteps() can still cancel the start: a second login() replaces
    // the first instead of connecting twice.
    _connectDelay = after(Milliseconds(10), &LoginService::connect);
}

void LoginService::logout()
{
    _gateway->closeSocket();
    Core::forgetPlayer();
    // Comes back to the listener in initialize(), which stops the timers and drops _roleMayExist,
    // since that doubt belongs to the old account.
    _session->dispatch(SessionSignal::TYPE_LOGOUT);
}

void LoginService::connect()
{
    Core::reportStep("3001");
    trace(server());
    _session->dispatch(SessionSignal::TYPE_CONNECTING);
    expectNews();
    _gateway->connectServer(Core::params.host(), Core::params.port(), {this, &LoginService::onGate}, {this, &LoginService::onNoGate});
}

// Only reports the failure: GatewayService then gives up the connection, and the player is asked whether to try again.
void LoginService::onNoGate()
{
    trace(server() + "失败");
    Core::log(server() + "失败");
    Core::reportStep("3901");
    _signal->dispatch(LoginSignal::TYPE_STATE_PROMPT, "连接服务器失败!");
}

void LoginService::onGate()
{
    Core::reportStep("3002");
    expectNews();
    _gateway->pushUserId(Core::params.userid, {this, &LoginService::onArea}, {this, [this](const Record&) {
                                                                                  trace("认证失败");
                                                                                  refused("3902", "帐号认证失败!");
                                                                              }});
}

void LoginService::onArea()
{
    if (Core::params.createPlayer) {
        stop(_stepTimeout); // the player may take his time
        Core::reportStep("3101");
        Core::firstEnterGame = true;
        _createRole->dispatch(CreateRoleSignal::TYPE_SHOW_CREATE_ROLE);
        if (_name->randomName().empty()) _name->updateName(RandomName::inst().randomOnce()); // after a reconnect there is one already
        return;
    }
    expectNews();
    Core::reportStep("3003");
    trace("角色开始进入游戏");
    const auto answered = [this](bool entered, const Record&) {
        if (entered)
            onEntered("3004");
        else
            refused("3905", "进入服务器失败,请稍后重试!");
    };
    _gateway->enterGame(Core::params.obj(), {this, answered});
}

// The timer isn't stopped here, because the player's data must still arrive; if they don't, the
// connection counts as lost.
void LoginService::onEntered(const char* step)
{
    Core::reportStep(step);
    _signal->dispatch(LoginSignal::TYPE_STATE_PROMPT, "进入游戏成功,正在初始化界面...");
}

// Returns the player to the choice of a server, even from within the game.
void LoginService::refused(const char* step, const char* text)
{
    Core::log(text);
    Core::reportStep(step);
    logout();
    _main->dispatch(MainSignal::TYPE_SHOW_MOBILE_LOGIN);
    _signal->dispatch(LoginSignal::TYPE_STATE_PROMPT, text);
    _screen->dispatch(MobileLoginSignal::TYPE_LOGIN_FAILED, text);
}

void LoginService::startEnterGame()
{
    // A pending time-out shows that an answer is still awaited, and then a repeated call must not
    // restart the login.
    const bool stepUnderWay = _stepTimeout != 0;
    if (!Core::params.createPlayer && !stepUnderWay) return login(); // the role is there, but its entry was cut short
    // Keeps a second request from going out while the first is unanswered.
    if (!Core::params.createPlayer || _creating) return;
    _creating = true;
    Core::firstEnterGame = true;
    expectNews();
    _gateway->createPlayer(Core::params.obj(), {this, &LoginService::onCreated});
}

void LoginService::onCreated(bool created, const Record& reply)
{
    if (created) {
        // From now on onArea() and startEnterGame() treat the role as existing.
        Core::params.createPlayer = false;
        _roleMayExist = false;
        _creating = false;
        return onEntered("3104");
    }
    // After a connection lost during the creation, a refusal may only mean that the earlier
    // request did succeed. So entering is tried: if it works, this counts as created, with step
    // 3104; if not, the player is shown the refusal, whose reply the lambda has kept.
    if (!_roleMayExist) return notCreated(reply);
    const auto answered = [this, reply](bool entered, const Record&) {
        if (entered)
            onCreated(true, {});
        else
            notCreated(reply);
    };
    _gateway->enterGame(Core::params.obj(), {this, answered});
}

// Clearing _creating lets startEnterGame() send a new request, and stopping the timer gives the
// player time to choose another name.
void LoginService::notCreated(const Record& reply)
{
    _creating = false;
    stop(_stepTimeout);
    Core::reportStep("3904");
    _createRole->dispatch(CreateRoleSignal::TYPE_REFUSED);
    // Escaped, since the server's text goes into markup and could break it.
    AlertMsg::show(HTMLFormatting::pNode("创建角色失败!" + HTMLFormatting::escape(reply.json()), "f16_#5a2e13_ld6_fwb_tac_ls1"));
}

void LoginService::getValidName()
{
    // The new number makes replies to earlier proposals stale, so a slow one can't overwrite the
    // newer name.
    tryName(++_nameRequest, MOST_NAMES);
}

// If the server refuses MOST_NAMES names in a row, it is at fault: the last one is proposed anyway, and the creation decides.
void LoginService::tryName(unsigned request, int left)
{
    const auto checked = [this, request, left](bool accepted, const std::string& name) {
        if (request != _nameRequest) return;
        if (accepted || left == 1)
            _name->updateName(name);
        else
            tryName(request, left - 1);
    };
    _gateway->checkPlayerName(RandomName::inst().randomOnce(), Core::params.hostId, {this, checked});
}

void LoginService::stayConnected()
{
    _gateway->stayConnected();
}

}
