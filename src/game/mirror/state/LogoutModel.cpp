#include "game/mirror/state/LogoutModel.h"

#include "engine/base/Loop.h"
#include "game/services/network/SessionSignal.h"

namespace game
{

void LogoutModel::initialize()
{
    _session->add(this, [this](int code, const engine::Payload&) {
        if (code == network::SessionSignal::TYPE_LOGOUT) clear();
    });
}

void LogoutModel::clear()
{
    // An exception in one model must not keep the others from clearing.
    for (auto it = _clears.rbegin(); it != _clears.rend(); ++it) engine::Loop::current().guard("logout", *it);
}

}
