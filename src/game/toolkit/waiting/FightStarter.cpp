/*
 * Watches over one fight from its request until the waiting overlay closes. The running timer
 * _timeout is itself the mark that a fight is awaited: begin() starts it, each progress signal
 * renews it, and the closing of the overlay stops it. fail() closes the overlay too, so a failure
 * ends the wait by the same path.
 */
#include "game/toolkit/waiting/FightStarter.h"

#include "game/services/network/GatewayTables.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/waiting/WaitingSignal.h"

namespace game::waiting
{

using namespace engine;
using network::SessionSignal;
using ui::UILayerSignal;

void FightStarter::initialize()
{
    _panels->add(this, [this](int code, const Payload& open) {
        if (code == UILayerSignal::TYPE_SHOW_WAITING && !open.truth()) stop(_timeout); // the battle begins, or has failed to
    });
    _progress->add(this, [this](int, const Payload&) {
        if (awaitsBattle()) waitOn();
    });
    _session->add(this, [this](int code, const Payload&) {
        if (awaitsBattle() && (code == SessionSignal::TYPE_CONNECTION_LOST || code == SessionSignal::TYPE_LOGOUT)) fail();
    });
}

void FightStarter::waitOn()
{
    // Otherwise the earlier timer would go on and fail a fight that still brings news.
    stop(_timeout);
    _timeout = after(BATTLE_TIMEOUT, &FightStarter::fail);
}

bool FightStarter::begin(network::GatewayReqSignal::Code request, std::vector<Record> arguments, Callback<> failed)
{
    if (awaitsBattle()) {
        showNetworkError();
        return false;
    }
    waitOn();
    _failed = std::move(failed);
    _panels->open(UILayerSignal::TYPE_SHOW_WAITING);
    // The lambda keeps the number of its own attempt, so a refusal of attempt 1 that comes during
    // attempt 2 is ignored.
    const auto replied = [this, attempt = ++_attempt](const Record& reply) {
        if (awaitsBattle() && attempt == _attempt && reply["code"].integer() == network::GatewayType::ROUTE_RETURN_FAIL) fail();
    };
    _requests->relay(request, {std::move(arguments), {this, replied}, {}});
    return true;
}

void FightStarter::fail()
{
    _panels->close(UILayerSignal::TYPE_SHOW_WAITING);
    showNetworkError();
    // The member is emptied before the call, so the callback may start another fight and leave its
    // own callback there.
    std::exchange(_failed, {})();
}

void FightStarter::showNetworkError()
{
    _flyWords->toast("网络异常，请稍后再试！");
}

}
