/*
 * Starts the gate, area and web servers on one io_context and carries out the orders that reach
 * the web server. These go to control(), which stores switches in the world and has the game
 * servers send or cut. In return the world gets the ports in use and a function that tells an
 * account of an outcome through the area server.
 */
#include "Servers.h"
#include "Values.h"
#include <stdexcept>

namespace world
{
namespace json = boost::json;
namespace
{

json::value removed(json::object& from, const char* key)
{
    const auto found = from.find(key);
    if (found == from.end()) return {};
    json::value value = std::move(found->value());
    from.erase(found);
    return value;
}

std::string fromHex(const std::string& digits)
{
    std::string bytes;
    // Two digits make a byte, so "0aff" gives two; an odd last digit is ignored.
    for (size_t i = 0; i + 1 < digits.size(); i += 2) bytes += static_cast<char>(std::stoi(digits.substr(i, 2), nullptr, 16));
    return bytes;
}

}

Servers::Servers(boost::asio::io_context& io, World& world, Ports wanted)
    : _world(world),
      _gate(io, world, "gate", wanted.gate),
      _area(io, world, "area", wanted.area),
      _web(io, world, wanted.http, [this](const json::object& orders) { control(orders); })
{
    world.ports = {_web.port(), _gate.port(), _area.port()};
    // Captures this object, which must therefore outlive the use of `tell`.
    world.tell = [this](const json::object& account, const Outcome& outcome) { _area.tell(account, outcome); };
}

void Servers::control(json::object orders)
{
    // Taken out first, as Switches::set() throws on names that are no switches.
    const json::value pushes = removed(orders, "push"), bytes = removed(orders, "bytes");
    const bool cut = orders.contains("cut") && orders.at("cut") == "now";
    if (cut) orders.erase("cut");
    _world.switches.set(orders);

    if (pushes == "all") {
        for (const auto& route : _world.library.names("pushes")) _area.push(route, nullptr);
    } else if (pushes.is_string()) {
        _area.push(text(pushes), nullptr);
    } else if (pushes.is_object()) {
        for (const auto& [route, body] : pushes.get_object()) _area.push(route, body);
    }
    if (bytes.is_string()) {
        _gate.send(fromHex(text(bytes)));
        _area.send(fromHex(text(bytes)));
    }
    // Comes last, so that pushes and bytes of the same orders are handed over before the cut.
    if (cut) {
        _gate.cut();
        _area.cut();
    }
}

}
