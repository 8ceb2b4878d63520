/*
 * Reaches the area server in two steps over one client: the gate server is asked for an address,
 * then the connection is replaced by one to that address. The caller's outcome travels along and
 * hears the result of the last step reached.
 */
#include "game/services/network/ConnectService.h"

#include "game/services/network/GatewayTables.h"
#include "game/services/network/Pomelo.h"

namespace game::network
{

using engine::Record;

void ConnectService::connect(const std::string& host, int port, Outcome outcome)
{
    _client->init(host, port,
                  {this, [outcome](const Record& reply) { outcome(reply["code"].integer() == GatewayType::ROUTE_RETURN_OK, reply); }});
}

void ConnectService::connectServer(const std::string& uid, Outcome outcome)
{
    _client->request("gate.gateHandler.queryEntry", Record::map({{"uid", uid}}),
                     {this, [this, outcome](const Record& reply) { onEntry(reply, outcome); }});
}

void ConnectService::onEntry(const Record& reply, const Outcome& outcome)
{
    const std::string host = reply["host"].text();
    const int port = reply["port"].integer();
    // An unusable address also counts as a refusal, even if the reply's code is OK.
    if (reply["code"].integer() != GatewayType::ROUTE_RETURN_OK || host.empty() || port < 1 || port > 65535) return outcome(false, reply);
    _client->disconnect();
    connect(host, port, outcome);
}

}
