/*
 * Listens on a loopback port, gives each accepted socket to a Connection, and passes pushes, bytes
 * and outcomes on to the connections that still exist. The state sits in a shared Core, because
 * the pending accept handler holds it and can run after the GameServer is gone. Connections are
 * held weakly, so the list does not prolong their lives.
 */
#include "GameServer.h"
#include "Connection.h"
#include "World.h"

namespace world
{
namespace asio = boost::asio;
using asio::ip::tcp;

struct GameServer::Core : std::enable_shared_from_this<Core> {
    Core(asio::io_context& io, World& world, std::string name, uint16_t port)
        : world(world), name(std::move(name)), acceptor(io, tcp::endpoint(asio::ip::address_v4::loopback(), port))
    {
    }

    void accept()
    {
        // The handler owns the Core until it has run. An abort, which closing the acceptor causes,
        // ends the loop; after another error the next accept still starts.
        acceptor.async_accept([self = shared_from_this()](boost::system::error_code error, tcp::socket socket) {
            if (error == asio::error::operation_aborted) return;
            if (!error) self->enter(std::move(socket));
            self->accept();
        });
    }

    void enter(tcp::socket socket)
    {
        std::erase_if(connections, [](const auto& connection) { return connection.expired(); });
        // This pointer ends with the function, so the connection has to keep itself alive from
        // start() on.
        const auto connection = std::make_shared<Connection>(world, std::move(socket), name, ++count);
        connections.push_back(connection);
        connection->start();
    }

    template<class Action>
    void all(const Action& action)
    {
        // Loops over a copy, so that an action may lead to changes in the list.
        for (const auto& weak : std::vector(connections))
            if (const auto connection = weak.lock()) action(*connection);
    }

    World& world;
    const std::string name;
    tcp::acceptor acceptor;
    std::vector<std::weak_ptr<Connection>> connections;
    int count = 0;
};

GameServer::GameServer(asio::io_context& io, World& world, std::string name, uint16_t port)
    : _core(std::make_shared<Core>(io, world, std::move(name), port))
{
    _core->accept();
}

GameServer::~GameServer()
{
    _core->acceptor.close();
    cut();
}

uint16_t GameServer::port() const
{
    return _core->acceptor.local_endpoint().port();
}

void GameServer::push(const std::string& route, const boost::json::value& body)
{
    _core->all([&](Connection& connection) {
        if (connection.ready()) connection.push(route, body);
    });
}

void GameServer::send(const std::string& bytes)
{
    _core->all([&](Connection& connection) { connection.send(bytes); });
}

void GameServer::tell(const boost::json::object& account, const Outcome& outcome)
{
    _core->all([&](Connection& connection) { connection.tell(account, outcome); });
}

void GameServer::cut()
{
    _core->all([](Connection& connection) { connection.close(); });
}

}
