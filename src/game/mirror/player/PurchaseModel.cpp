/*
 * Estimates how often something was bought today, from the server's count and the orders sent
 * since. countToday() takes in the server's count, and add() puts new orders on top until the
 * server catches up.
 */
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
        if (code == network::SessionSignal::TYPE_CONNECTING) _purchases.clear(); // the server sends all counts again after the login
    });
}

int PurchaseModel::countToday(int request, int counted)
{
    Purchases& today = _purchases[request];
    // A count that falls means that the server has started again from a lower number.
    const bool newDay = counted < today.counted;
    const bool late = engine::Loop::current().time() - today.time > ORDER_TIMEOUT;
    // With 3 counted and 2 ordered, `made` is 5 and stays so while the server says 4; a count of 6
    // replaces it, as does any count once the timeout has passed.
    if (counted > today.made || newDay || late) today.made = counted;
    today.counted = counted;
    return today.made;
}

void PurchaseModel::add(int request, int orders)
{
    const auto today = _purchases.find(request);
    // Requests that countToday() has not seen are not tracked.
    if (today == _purchases.end()) return;
    today->second.made += orders;
    today->second.time = engine::Loop::current().time();
    changed.dispatch();
}

}
