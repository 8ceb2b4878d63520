/*
 * Finds the receiver by the body's instanceName and drops parts for which none is registered.
 */
#include "game/services/network/BattleReportModel.h"

namespace game::network
{

void BattleReportModel::pass(int part, const engine::Record& body) const
{
    const auto receiver = _receivers.find(body["instanceName"].view());
    if (receiver != _receivers.end()) receiver->second(part, body);
}

}
