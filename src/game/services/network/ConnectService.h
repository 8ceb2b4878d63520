#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Listener.h"
#include "engine/base/Record.h"

namespace game::network
{

class Pomelo;

// Connects to the gate server, asks it for the address of the area server, and then connects to that.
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
