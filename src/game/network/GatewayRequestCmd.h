#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"

namespace game::player
{
class PlayerVO;
}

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

private:
    std::string checkGetLimit(const std::vector<engine::Record>& limits) const;

    engine::Inject<GatewayReqSignal> _signal;
    engine::Inject<GatewayService> _gateway;
    engine::Inject<SessionSignal> _session;
    engine::Inject<player::PlayerVO> _player;
};

}
