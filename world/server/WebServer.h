#pragma once
#include <boost/asio/io_context.hpp>
#include <boost/json.hpp>
#include <cstdint>
#include <functional>
#include <memory>

namespace world
{

struct World;

/// The update, statistics, server-list and channel-login servers, and the address at which a test sets the switches.
class WebServer
{
public:
    /// Receives the object that a test posts to /control.
    using Control = std::function<void(const boost::json::object&)>;

    WebServer(boost::asio::io_context& io, World& world, uint16_t port, Control control);
    ~WebServer();

    uint16_t port() const;

private:
    struct Core;
    std::shared_ptr<Core> _core;
};

}
