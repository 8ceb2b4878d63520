#pragma once
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/GatewayRespSignal.h"

namespace game::network
{

struct PushRow {
    const char* route;
    int response = 0;            // a GatewayRespSignal code; 0: nothing in the game needs the push
    const char* value = nullptr; // the key that is passed on; without one the whole body
};
extern const std::vector<PushRow> PUSHES;

}
