// The servers that stand in for the real ones: docs/world-server.md.
#include "Servers.h"
#include <boost/asio.hpp>
#include <charconv>
#include <iostream>
#include <map>

namespace
{

constexpr const char* USAGE = R"(worldserver [option value]...
  --port N           HTTP port, 8001 by default; for each port, 0 chooses a free one
  --gate-port N      port of the gate server, 0 by default
  --area-port N      port of the area server, 0 by default
  --replies FOLDER   the reply files
  --package FOLDER   the install folder that the update server serves
  --accounts FILE    stores the accounts; without it they are lost when the server ends
  --switches JSON    switches for tests, as docs/world-server.md lists them
)";

}

// Returns 2 for a wrong command line, 1 for a failure while starting or running, and 0 after a
// signal has ended the loop.
int main(int count, char** arguments)
{
    // Also the list of known options: a name that isn't a key here is refused.
    std::map<std::string, std::string> options{{"--port", "8001"},     {"--gate-port", "0"}, {"--area-port", "0"}, {"--replies", REPLIES},
                                               {"--package", PACKAGE}, {"--accounts", ""},   {"--switches", "{}"}};
    for (int i = 1; i < count; i += 2) {
        const auto option = options.find(arguments[i]);
        // Options come in pairs, so a last name without its value shows the usage too.
        if (option == options.end() || i + 1 == count) {
            std::cerr << USAGE;
            return 2;
        }
        option->second = arguments[i + 1];
    }
    const auto port = [&](const char* option) {
        const std::string& text = options[option];
        uint16_t number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        // The whole text must be a number that fits 16 bits: "80x", "70000" and an empty text are
        // refused.
        if (error != std::errc() || end != text.data() + text.size()) throw std::invalid_argument(text + " is no port");
        return number;
    };

    try {
        // The order of these objects matters: they are destroyed in reverse, so the world outlives
        // the io_context and the coroutines in it that still refer to it.
        world::World world(options["--replies"], options["--package"], options["--accounts"]);
        world.log = [](const std::string& line) { std::cout << line << std::endl; };
        boost::asio::io_context io;
        world::Servers servers(io, world, {port("--port"), port("--gate-port"), port("--area-port")});
        // Applied before run(), so the switches hold from the first request on.
        servers.control(boost::json::parse(options["--switches"]).as_object());
        boost::asio::signal_set ends(io, SIGINT, SIGTERM);
        // The servers keep waiting for connections, so run() returns only once it is stopped.
        ends.async_wait([&](boost::system::error_code, int) { io.stop(); });
        // std::endl flushes the line, so that a process reading the output gets the ports at once.
        std::cout << "ready http=" << world.ports.http << " gate=" << world.ports.gate << " area=" << world.ports.area << std::endl;
        io.run();
    } catch (const boost::system::system_error& error) { // a port that is taken, or switches that are no JSON
        // This one error gets a hint about port 0; the others show the system's own message.
        const bool taken = error.code() == boost::asio::error::address_in_use;
        std::cerr << "worldserver: " << (taken ? "a port is taken; 0 chooses a free one, as in --port 0" : error.code().message()) << "\n";
        return 1;
    } catch (const std::exception& error) {
        std::cerr << "worldserver: " << error.what() << "\n";
        return 1;
    }
}
