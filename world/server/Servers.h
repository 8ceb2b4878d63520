#pragma once
#include "GameServer.h"
#include "WebServer.h"
#include "World.h"

namespace world
{

/// All servers of the world, on one thread.
class Servers
{
public:
    /// Takes the ports that are given, or any free one for 0, and notes them in the world.
    Servers(boost::asio::io_context& io, World& world, Ports wanted);

    /// Sets switches, and does at once what "push", "bytes" and "cut": "now" ask for.
    void control(boost::json::object orders);

private:
    World& _world;
    GameServer _gate, _area;
    WebServer _web;
};

}
