// Feeds the client arbitrary bytes, as from a hostile server: it may lose its connection, and nothing more. The first byte times 8 is the
// size of the pieces in which they are sent; 0: all at once.
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "game/services/network/Pomelo.h"

#include "TimeLimit.h"

#include <boost/asio.hpp>

using boost::asio::ip::tcp;
using namespace engine;
using game::network::Pomelo;

namespace
{

struct Client : Listener {
    Loop loop;
    Pomelo pomelo;
    boost::asio::io_context context;
    tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
    int handshakes = 0;

    Client()
    {
        Log::setLowest(Log::ERROR);
        acceptor.non_blocking(true);
        pomelo.pushed.add(this, [this](const std::string&, const Record& body) {
            body.json();
            if (body["leave"].truth()) pomelo.disconnect(); // as the hop to another server does
        });
    }

    void meet(std::string_view bytes, size_t pieces)
    {
        bool lost = false;
        Listener meeting;
        pomelo.lost.add(&meeting, [&] { lost = true; });
        pomelo.init("127.0.0.1", acceptor.local_endpoint().port(),
                    {&meeting, [&](const Record& reply) {
                         for (int i = 0; i < 3; ++i) pomelo.request("r", reply, {&meeting, [](const Record& answer) { answer.json(); }});
                     }});
        tcp::socket peer(context);
        for (boost::system::error_code none = boost::asio::error::would_block; none; acceptor.accept(peer, none)) loop.turn(0);
        while (!bytes.empty()) {
            boost::system::error_code gone;
            const size_t count = boost::asio::write(peer, boost::asio::buffer(bytes.substr(0, pieces)), gone);
            bytes.remove_prefix(gone ? bytes.size() : count);
            loop.turn(0.1);
        }
        boost::system::error_code left;
        peer.shutdown(tcp::socket::shutdown_send, left);
        for (int i = 0; i < 1000 && !lost; ++i) loop.turn(0);
        pomelo.disconnect();
    }
};

}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static Client client;
    const TimeLimit limit(size);
    if (size) client.meet({reinterpret_cast<const char*>(data) + 1, size - 1}, data[0] ? data[0] * 8 : size);
    return 0;
}
