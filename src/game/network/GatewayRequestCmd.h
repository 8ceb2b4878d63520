#pragma once
#include "engine/base/Injector.h"

namespace game::network
{

class GatewayReqSignal;
class GatewayService;
class SessionSignal;

// Sends the request that GatewayReqSignal carries. A gift whose limits the player doesn't meet is not asked for: the player
// is told the limit instead.
class GatewayRequestCmd
{
public:
    void execute();

    // What the limits of a gift are compared with. The player's room says where it comes from.
    struct Claimant {
        int level = 0, recharge = 0, loginDays = 0, vip = 0;
    };
    static inline std::function<Claimant()> claimant;

private:
    engine::Inject<GatewayReqSignal> _signal;
    engine::Inject<GatewayService> _gateway;
    engine::Inject<SessionSignal> _session;
};

}
