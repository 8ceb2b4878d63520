#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Listener.h"
#include "engine/base/Record.h"

namespace game::network
{

class GatewayReqSignal;
class GatewayRespSignal;
class GatewayResponseModel;
class SessionSignal;

// After each entry requests all that belongs to the player, one thing after another. Most of the data arrives as pushes.
class InfoQueryModel : public engine::Listener
{
public:
    void start(); // begins with the first query, even if an earlier round has not ended

private:
    void ask(size_t step);
    void answered(size_t step, const engine::Record& reply);

    engine::Inject<GatewayReqSignal> _requests;
    engine::Inject<GatewayRespSignal> _responses;
    engine::Inject<GatewayResponseModel> _responseModel;
    engine::Inject<SessionSignal> _session;
};

}
