#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Listener.h"
#include "engine/base/Record.h"

namespace game::network
{

class Pomelo;

// The way to the area server: first the gate server, which says where it is, then a connection of its own.
class ConnectService : public engine::Listener
{
public:
    // True: connected, and the server shook hands. False: it refused, with this reply.
    using Outcome = engine::Callback<bool, const engine::Record&>;

    void connect(const std::string& host, int port, Outcome outcome); // to the gate server
    void connectServer(const std::string& uid, Outcome outcome);      // from there to the area server

private:
    void onEntry(const engine::Record& reply, const Outcome& outcome);

    engine::Inject<Pomelo> _client;
};

}
