/*
 * Sends a battle request and keeps the waiting panel open until the battle begins, the server
 * refuses or the session ends. _awaits bars a second request meanwhile; it is cleared by the
 * listener from initialize(), which must therefore run before start().
 */
#include "game/waiting/FightStarter.h"

#include "game/network/GatewayTables.h"
#include "game/network/SessionSignal.h"
#include "game/ui/FlyWordSignal.h"
#include "game/ui/UILayerSignal.h"

namespace game::waiting
{

using namespace engine;
using network::SessionSignal;
using ui::UILayerSignal;

void FightStarter::initialize()
{
    _panels->add(this, [this](int code, const Payload& open) {
        if (code == UILayerSignal::TYPE_SHOW_WAITING && !open.truth()) _awaits = false; // the battle begins
    });
    _session->add(this, [this](int code, const Payload&) {
        if (_awaits && (code == SessionSignal::TYPE_CONNECTION_LOST || code == SessionSignal::TYPE_LOGOUT)) fail();
    });
}

bool FightStarter::start(network::GatewayReqSignal::Code request, std::vector<Record> arguments, Callback<> failed)
{
    if (_awaits) {
        tell();
        return false;
    }
    _awaits = true;
    _failed = std::move(failed);
    _panels->open(UILayerSignal::TYPE_SHOW_WAITING);
    // The reply carries the number of its attempt: with _attempt at 2, a late refusal of attempt 1
    // is ignored.
    const auto replied = [this, attempt = ++_attempt](const Record& reply) {
        if (_awaits && attempt == _attempt && reply["code"].integer() == network::GatewayType::ROUTE_RETURN_FAIL) fail();
    };
    _requests->send(request, std::move(arguments), {this, replied});
    return true;
}

void FightStarter::fail()
{
    _panels->close(UILayerSignal::TYPE_SHOW_WAITING);
    tell();
    // _failed is emptied before the call, so a callback stored by a new start() from inside it is
    // kept.
    std::exchange(_failed, {})();
}

void FightStarter::tell()
{
    _flyWords->toast("网络异常，请稍后再试！");
}

}
