#include "game/mirror/player/PurchaseModel.h"

#include "engine/base/Loop.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/SessionSignal.h"

namespace game::player
{

static constexpr double ORDER_TIMEOUT = 20; // seconds; an order that has not been counted by then was lost

void PurchaseModel::initialize()
{
    _gateway->tally.add(this, &PurchaseModel::add);
    _session->add(this, [this](int code, const engine::Payload&) {
        if (code == network::SessionSignal::TYPE_CONNECTING) _all.clear(); // the server sends all counts again after the login
    });
}

int PurchaseModel::countToday(int request, int counted)
{
    Purchases& of = _all[request];
    const bool newDay = counted < of.counted;
    const bool late = engine::Loop::current().time() - of.time > ORDER_TIMEOUT;
    if (counted > of.made || newDay || late) of.made = counted;
    of.counted = counted;
    return of.made;
}

void PurchaseModel::add(int request, int orders)
{
    const auto of = _all.find(request);
    if (of == _all.end()) return;
    of->second.made += orders;
    of->second.time = engine::Loop::current().time();
    changed.dispatch();
}

}
