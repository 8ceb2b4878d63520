#pragma once
#include "engine/base/Injector.h"
#include "game/services/network/GatewayService.h"

namespace game::network
{

// Sends the request that GatewayReqSignal carries.
class GatewayRequestCmd
{
public:
    void execute() { _gateway->request(_signal->type, GatewayRequest(_signal->obj)); } // a copy, as the next request may replace it

private:
    engine::Inject<GatewayReqSignal> _signal;
    engine::Inject<GatewayService> _gateway;
};

}
