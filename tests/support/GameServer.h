/*
 * Listens on a free local port and speaks the client's package protocol over real sockets, without
 * a thread of its own. Each poll of the loop runs serve(), which accepts new connections, reads
 * what has arrived, answers whole packages and writes what is queued. Nothing is sent at once:
 * push(), send(), raw() and the replies append to a peer's `out`, and a later pass through serve()
 * writes it. Tests steer it through the public fields and read from them what the client asked, so
 * the loop has to turn between an action and its effect.
 */
#pragma once
#include "engine/base/Loop.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

#include <boost/asio.hpp>

#include <map>
#include <set>

// A game server in the test's own thread, gate server and area server in one. The loop polls it. It encodes and decodes by hand: with the
// client's codec, a fault of that codec would go unnoticed.
class GameServer : public engine::Listener
{
public:
    using Record = engine::Record;

    GameServer()
    {
        // serve() accepts until there is an error; a blocking accept would halt the loop, and with
        // it the client in the same thread.
        _acceptor.non_blocking(true);
        engine::Loop::current().poll.add(this, &GameServer::serve);
        // The gate names this same port as the entry, so the client's second connection arrives
        // here as well.
        replies["gate.gateHandler.queryEntry"] = engine::text(R"({"code":200,"host":"127.0.0.1","port":)", port(), "}");
    }

    int port() const { return _acceptor.local_endpoint().port(); }

    std::string handshake = R"({"code":200,"sys":{"heartbeat":3}})";
    std::map<std::string, std::string> replies; // by route; {"code":200} for a route that is missing, no reply for ""
    std::string asked;                          // the routes, a blank after each
    std::vector<Record> bodies;                 // of the requests
    std::vector<std::string> packages;          // type and body of all that arrived
    std::set<std::string> cutAt;                // "connect", "handshake", "ack", or a route
    size_t pieces = 0;                          // send at most so many bytes each time the loop polls; 0: no limit
    bool closesWhenSent = false;
    int accepted = 0;

    // The body holds a 6, the length of the route in one byte, the route and the JSON. A route can
    // thus have at most 255 bytes.
    void push(const std::string& route, const std::string& body) { send(4, std::string(1, 6) + char(route.size()) + route + body); }
    void send(uint8_t type, const std::string& body)
    {
        // The header is the type and the length in three bytes, highest first: a body of 300 bytes
        // gives 0, 1, 44.
        raw(std::string{char(type), char(body.size() >> 16), char(body.size() >> 8), char(body.size())} + body);
    }
    // Takes bytes as they are, so a test can send broken or partial packages. They go to the
    // newest connection, and are lost if there is none.
    void raw(const std::string& bytes)
    {
        if (!_peers.empty()) _peers.back().out += bytes;
    }
    void cut() { _peers.clear(); }
    void breakOff() // a connection error, in place of a proper end
    {
        for (Peer& peer : _peers) {
            // Lingering for 0 seconds makes close() reset the connection and discard unsent data,
            // where cut() just lets the sockets close.
            peer.socket.set_option(boost::asio::socket_base::linger(true, 0));
            peer.socket.close();
        }
        cut();
    }
    size_t connections() const { return _peers.size(); }

private:
    using tcp = boost::asio::ip::tcp;
    struct Peer {
        tcp::socket socket;
        std::string in, out;
    };

    void serve()
    {
        boost::system::error_code none;
        tcp::socket socket(_context);
        while (!_acceptor.accept(socket, none)) {
            ++accepted;
            socket.non_blocking(true);
            if (cutAt.count("connect"))
                socket.close();
            else
                _peers.push_back({std::move(socket), {}, {}});
            socket = tcp::socket(_context);
        }
        // Erasing a peer closes its socket and drops whatever is still in its `out`.
        for (auto peer = _peers.begin(); peer != _peers.end();) peer = serve(*peer) ? std::next(peer) : _peers.erase(peer);
    }

    // Returns false when the connection is to be dropped.
    bool serve(Peer& peer)
    {
        char part[65536];
        boost::system::error_code error;
        while (const size_t count = peer.socket.read_some(boost::asio::buffer(part), error)) peer.in.append(part, count);
        // would_block means that all has been read for now; any other error, the end of the stream
        // included, ends the peer.
        if (error && error != boost::asio::error::would_block) return false;
        while (peer.in.size() >= 4) {
            const auto byte = [&](size_t i) { return size_t(uint8_t(peer.in[i])); };
            const size_t length = byte(1) << 16 | byte(2) << 8 | byte(3);
            // An incomplete package stays in `in` until a later poll brings the rest.
            if (peer.in.size() < 4 + length) break;
            const char type = peer.in[0];
            const std::string body = peer.in.substr(4, length);
            peer.in.erase(0, 4 + length);
            packages.push_back(type + body);
            if (!answer(peer, type, body)) return false;
        }
        while (!peer.out.empty()) {
            const size_t most = pieces ? std::min(pieces, peer.out.size()) : peer.out.size();
            const size_t count = peer.socket.write_some(boost::asio::buffer(peer.out.data(), most), error);
            if (error || !count) break;
            peer.out.erase(0, count);
            // One write per poll: with `pieces` at 1, even a header of 4 bytes takes four polls to
            // leave.
            if (pieces) break;
        }
        // With `closesWhenSent`, an empty queue is enough to close, even if nothing was ever
        // queued.
        return !closesWhenSent || !peer.out.empty();
    }

    bool answer(Peer& peer, char type, const std::string& body)
    {
        // Hides the member send(), which would write to the newest peer instead of the one that
        // asked.
        const auto send = [&](char t, const std::string& b) {
            peer.out += std::string{t, char(b.size() >> 16), char(b.size() >> 8), char(b.size())} + b;
        };
        if (type == 1) {
            if (cutAt.count("handshake")) return false;
            send(1, handshake);
        }
        if (type == 2) return !cutAt.count("ack");
        if (type != 4) return true;
        size_t at = 1;
        std::string id;
        // A first byte of 0 marks a message with an id, which wants a reply. The id's bytes run up
        // to the first one below 0x80 and are copied back undecoded: after AC 02, `at` is 3 and
        // points to the length of the route. Without an id, `at` stays 1 and no reply is sent.
        if (body[0] == 0) {
            do id += body[at];
            while (uint8_t(body[at++]) >= 0x80);
        }
        const std::string route = body.substr(at + 1, uint8_t(body[at]));
        // A cut here comes before the request is noted, so it shows in `packages` but not in
        // `asked` or `bodies`.
        if (cutAt.count(route)) return false;
        asked += route + " ";
        // A body that can't be parsed still gets an entry, so `bodies` stays in step with the
        // routes in `asked`.
        bodies.push_back(Record::parse(body.substr(at + 1 + route.size())).value_or(Record("no JSON")));
        const auto reply = replies.find(route);
        const std::string text = reply == replies.end() ? R"({"code":200})" : reply->second;
        if (!id.empty() && !text.empty()) send(4, '\x04' + id + text);
        return true;
    }

    // Is never run, as the sockets are used without handlers. It stands before the acceptor and
    // the peers because their sockets need it until they are destroyed.
    boost::asio::io_context _context;
    tcp::acceptor _acceptor{_context, {boost::asio::ip::address_v4::loopback(), 0}};
    std::vector<Peer> _peers;
};
