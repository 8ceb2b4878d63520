#pragma once
#include "Script.h"
#include "Wire.h"
#include <boost/asio.hpp>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace world
{

struct World;

/// One client's connection to the gate or area server.
class Connection : public std::enable_shared_from_this<Connection>
{
public:
    Connection(World& world, boost::asio::ip::tcp::socket socket, std::string server, int number);

    void start();
    /// If the body is null, it comes from the push's own file in "pushes".
    void push(const std::string& route, const boost::json::value& body);
    /// If this connection plays the account: sends the outcome's pushes, and runs its later steps in time.
    void tell(const boost::json::object& account, const Outcome& outcome);
    void send(std::string bytes);
    void close();
    bool ready() const { return _ready; }

private:
    template<class T>
    using Task = boost::asio::awaitable<T>;

    Task<void> read();
    Task<void> write();
    void take(const Package& package);
    void shakeHands();
    void answer(const Request& request);
    void deliver(const Request& request, const Outcome& outcome);
    void run(const Later& later);
    Outcome outcome(const Request& request, const boost::json::value& arguments);
    Script script();
    std::string body(const std::string& route, boost::json::value content) const;
    std::string pushed(const Push& push) const;
    /// Sends with the delay that the switch "pace" asks for.
    void sendLate(const std::string& kind, const std::string& route, std::string bytes);
    /// Sends a handshake, reply or push, and ends the connection in its middle or after it if the switch "cut" names this point.
    void send(const std::string& point, std::string bytes);
    bool cutsAt(const std::string& point);
    void after(double seconds, std::function<void()> action);
    void log(const std::string& line) const;

    World& _world;
    boost::asio::ip::tcp::socket _socket;
    boost::asio::steady_timer _wake;
    const std::string _server;
    const int _number;
    PackageReader _packages;
    std::deque<std::string> _out;
    /// The delayed messages of each queue, in their order.
    std::map<std::string, std::deque<std::function<void()>>> _late;
    /// How often each file with a later step has been planned: only the latest plan is carried out.
    std::map<std::string, int> _plans;
    Dictionary _dictionary;
    bool _schemas = false;
    bool _ready = false;
    /// Whatever is still to be written goes out, then the connection ends.
    bool _ending = false;
    boost::json::object _nobody;
    boost::json::object* _account = &_nobody;
    /// The game server that the client has named.
    std::string _host;
};

}
