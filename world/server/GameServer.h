#pragma once
#include <boost/asio/io_context.hpp>
#include <boost/json.hpp>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace world
{

struct Outcome;
struct World;
class Connection;

/// The gate server or the area server: takes connections and answers requests out of the reply files.
class GameServer
{
public:
    /// Listens on loopback; port 0 lets the system choose.
    GameServer(boost::asio::io_context& io, World& world, std::string name, uint16_t port);
    ~GameServer();

    uint16_t port() const;
    /// push(), send() and cut() act at once on every connection; push() leaves out those that are still shaking hands.
    void push(const std::string& route, const boost::json::value& body);
    void send(const std::string& bytes);
    void cut();
    /// To those who play the account.
    void tell(const boost::json::object& account, const Outcome& outcome);

private:
    struct Core;
    std::shared_ptr<Core> _core;
};

}
