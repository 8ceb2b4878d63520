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

// What gets dearer with each purchase of a day. The server counts an order some time after it was sent, and tells so before its
// answer or after it. Until then it is reckoned with here, so that nobody pays more than he was told.
class PurchaseModel : public engine::Listener
{
public:
    void initialize();

    // How many there have been today: those that the server has counted, and the orders on their way to it. `request` is the code
    // that orders one more.
    int countToday(int request, int counted);

    engine::Signal<> changed; // an order was sent, or refused

private:
    void add(int request, int orders);

    struct Purchases {
        int made = 0, counted = 0;
        double time = 0; // of the latest order
    };
    std::map<int, Purchases> _all; // by the request, once somebody has asked for them
    engine::Inject<network::GatewayService> _gateway;
    engine::Inject<network::SessionSignal> _session;
};

}
