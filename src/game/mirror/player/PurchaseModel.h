#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Signal.h"

#include <map>

namespace game::network
{
class GatewayService;
class SessionSignal;
}

namespace game::player
{

// Counts the purchases whose price rises with each one on the same day. The server's own count arrives some time after an order, before its
// reply or after it. Until then the order is counted here, so that nobody pays more than the price shown.
class PurchaseModel : public engine::Listener
{
public:
    void initialize();

    // Today's purchases: `counted` by the server, and the orders that it has not counted yet. `request` is the code that orders one more.
    int countToday(int request, int counted);

    engine::Signal<> changed; // an order was sent, or refused

private:
    void add(int request, int orders);

    struct Purchases {
        int made = 0, counted = 0;
        double time = 0; // of the latest order
    };
    std::map<int, Purchases> _purchases; // by request code; only those that somebody has asked for
    engine::Inject<network::GatewayService> _gateway;
    engine::Inject<network::SessionSignal> _session;
};

}
