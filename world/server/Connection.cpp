/*
 * Serves one client over TCP with two coroutines: read() cuts the stream into packages and handles
 * them through take(), and write() empties the queue _out that send() fills. A request goes from
 * answer() to outcome(), which picks a fixed reply or runs a script, and then to deliver(), which
 * sends the reply and pushes and plans later scripts. The world's switches can cut, drop, delay or
 * replace traffic at named points along this path. The handshake settles the dictionary and the
 * body format, so it must come before data.
 */
#include "Connection.h"
#include "Hooks.h"
#include "Values.h"
#include "World.h"
#include <boost/asio/as_tuple.hpp>

namespace world
{
namespace asio = boost::asio;
namespace json = boost::json;
namespace
{

constexpr auto TUPLE = asio::as_tuple(asio::use_awaitable);
/// With the switch "pieces", so many pieces of a package go out one by one, 1 ms apart; the rest follows whole.
constexpr size_t SINGLE_PIECES = 24;

/// Hides the ids and tokens that log in from the log.
json::value masked(json::value arguments)
{
    // Only the top level is searched; a secret in a nested object would still be logged.
    if (!arguments.is_object()) return arguments;
    for (const char* secret : {"uid", "userId", "openId", "openid", "sdkUserID", "sig", "token", "pfkey"})
        if (auto* value = arguments.get_object().if_contains(secret)) *value = "***";
    return arguments;
}

}

Connection::Connection(World& world, asio::ip::tcp::socket socket, std::string server, int number)
    : _world(world), _socket(std::move(socket)), _wake(_socket.get_executor()), _server(std::move(server)), _number(number)
{
    // Without this the system may join small writes, and the pieces sent by write() would not go
    // out one by one.
    _socket.set_option(asio::ip::tcp::no_delay(true));
}

void Connection::start()
{
    log("connected");
    if (cutsAt("connect")) return close();
    // Each coroutine holds a share, so the connection lives until both have ended. This needs an
    // owning shared_ptr, which is why it cannot happen in the constructor.
    const auto self = shared_from_this();
    asio::co_spawn(
        _socket.get_executor(), [self] { return self->read(); }, asio::detached);
    asio::co_spawn(
        _socket.get_executor(), [self] { return self->write(); }, asio::detached);
}

void Connection::close()
{
    if (!_socket.is_open()) return;
    log("closed");
    _ready = false;
    boost::system::error_code ignored;
    // Reads what has arrived: closing with unread bytes would reset the connection, and a cut must look the same to the client each time.
    if (std::string unread(_socket.available(ignored), 0); !unread.empty()) _socket.read_some(asio::buffer(unread), ignored);
    _socket.close(ignored);
    // Wakes write() from its endless wait; otherwise it would keep the closed connection alive.
    _wake.cancel();
}

auto Connection::read() -> Task<void>
{
    std::array<char, 16384> buffer;
    while (_socket.is_open()) {
        const auto [error, count] = co_await _socket.async_read_some(asio::buffer(buffer), TUPLE);
        if (error) break;
        try {
            _packages.add({buffer.data(), count});
            // One read may bring several packages or part of one. Whatever follows a package that
            // closed or is ending the connection is left unhandled.
            while (_socket.is_open() && !_ending) {
                const auto package = _packages.next();
                if (!package) break;
                take(*package);
            }
        } catch (const std::exception& fault) {
            // An exception from take(), such as a body that is no JSON, costs the client its
            // connection. Faults in a script do not get this far, since outcome() turns them into
            // replies.
            log(std::string("fault: ") + fault.what());
            break;
        }
    }
    close();
}

auto Connection::write() -> Task<void>
{
    while (_socket.is_open()) {
        if (_out.empty()) {
            // Ends only once the queue is empty, so what was queued before _ending still goes out.
            if (_ending) break;
            // The timer serves as a signal and never runs out by itself; send() and close() cancel
            // it.
            _wake.expires_at(asio::steady_timer::time_point::max());
            co_await _wake.async_wait(TUPLE);
            continue;
        }
        // Taken out of the queue before the first wait, because send() may add to _out while this
        // package is being written.
        const std::string bytes = std::move(_out.front());
        _out.pop_front();
        const size_t piece = _world.switches.pieces();
        for (size_t sent = 0, pieces = 0; sent < bytes.size(); ++pieces) {
            // With pieces of 10 bytes, a package of 300 goes out as 24 pieces and then 60 bytes at
            // once.
            const bool whole = piece == 0 || pieces >= SINGLE_PIECES;
            const size_t count = whole ? bytes.size() - sent : std::min(piece, bytes.size() - sent);
            const auto [error, written] = co_await asio::async_write(_socket, asio::buffer(bytes.data() + sent, count), TUPLE);
            if (error) co_return close();
            sent += written;
            if (whole) continue;
            asio::steady_timer pause(_socket.get_executor(), std::chrono::milliseconds(1));
            co_await pause.async_wait(TUPLE);
        }
    }
    close();
}

void Connection::send(std::string bytes)
{
    if (_ending || !_socket.is_open()) return;
    _out.push_back(std::move(bytes));
    _wake.cancel();
}

void Connection::send(const std::string& point, std::string bytes)
{
    const bool half = cutsAt("half " + point), end = half || cutsAt("after " + point);
    if (half) bytes.resize(bytes.size() / 2);
    send(std::move(bytes));
    // Set after the call, since send() refuses bytes once _ending is true. write() then closes
    // when the queue has drained.
    _ending = _ending || end;
}

bool Connection::cutsAt(const std::string& point)
{
    // The server's name may stand before the last word: "half gate handshake".
    const size_t blank = point.rfind(' ') + 1;
    return _world.switches.cutsAt(point) || _world.switches.cutsAt(point.substr(0, blank) + _server + " " + point.substr(blank));
}

void Connection::take(const Package& package)
{
    switch (package.type) {
    case PackageType::Handshake: return shakeHands();
    case PackageType::HandshakeAck:
        _ready = true;
        if (cutsAt("ack")) return close();
        return send(world::package(PackageType::Heartbeat));
    case PackageType::Heartbeat: return send(world::package(PackageType::Heartbeat));
    case PackageType::Data: return answer(readRequest(package.body, _dictionary));
    // Thrown rather than ignored, so that read() logs it and closes.
    case PackageType::Kick: throw std::runtime_error("a kick from a client");
    }
}

void Connection::shakeHands()
{
    log("handshake");
    if (cutsAt("handshake")) return close();
    json::object reply{{"code", 200}};
    if (const auto* refused = _world.switches.find("refuse", _server + " handshake")) {
        reply["code"] = *refused;
    } else {
        // Kept for the whole connection: routes are later read and written with the codes that
        // this reply tells the client.
        _dictionary = _world.dictionary();
        json::object codes;
        for (const auto& [route, code] : _dictionary.codes()) codes[route] = code;
        reply["sys"] = {{"heartbeat", _world.library.get("data/handshake").at("heartbeat")}, {"dict", std::move(codes)}};
        // Fixed here for both directions. answer() and body() go by it, so they match what the
        // client was told even if the switch changes later.
        _schemas = _world.switches.schemas();
        if (_schemas)
            reply["sys"].as_object()["protos"] = {{"client", _world.clientBodies.descriptions()},
                                                  {"server", _world.serverBodies.descriptions()}};
    }
    send("handshake", package(PackageType::Handshake, json::serialize(reply)));
}

void Connection::answer(const Request& request)
{
    const std::string& route = request.route;
    json::value body;
    if (_schemas && _world.clientBodies.has(route)) {
        body = _world.clientBodies.read(route, request.body);
    } else {
        boost::system::error_code error;
        body = json::parse(request.body, error);
        if (error) throw std::runtime_error(route + ": the body is no JSON");
    }
    const auto* token = body.is_object() ? body.get_object().if_contains("token") : nullptr;
    // Some bodies wrap the arguments in "token"; the script sees what is inside.
    const json::value arguments = token ? *token : body;
    log(route + " " + json::serialize(masked(arguments)));

    if (cutsAt(route)) return close();
    // A dropped request never reaches outcome(), so it changes no account. A delayed one has run
    // and been saved by the time its reply waits.
    if (_world.switches.find("drop", route)) return;
    auto reply = outcome(request, arguments);
    if (const auto* delay = _world.switches.find("delay", route)) {
        // The delay is in milliseconds: 1500 becomes 1.5 seconds.
        after(number(*delay) / 1000, [this, request, reply = std::move(reply)] { deliver(request, reply); });
    } else {
        deliver(request, reply);
    }
}

Outcome Connection::outcome(const Request& request, const json::value& arguments)
{
    // The order decides: a fixed answer wins over a refusal, and both win over the script, which
    // then does not run and leaves the account unchanged.
    if (const auto* fixed = _world.switches.find("answer", request.route)) return {fixed->as_object(), {}, {}};
    if (const auto* subCode = _world.switches.find("refuse", request.route)) return {{{"code", 500}, {"subCode", *subCode}}, {}, {}};
    // Routes serve as keys of the library, where names with a slash, such as "data/handshake",
    // hold other material than replies.
    if (request.route.find('/') != std::string::npos || !_world.library.find(request.route)) {
        log("fault: no reply file for " + request.route);
        return {{{"code", 500}, {"subCode", 404}}, {}, {}};
    }
    if (request.route.starts_with("connector.entryHandler.") && arguments.is_object()) {
        const auto& who = arguments.get_object();
        const auto *user = who.if_contains("uid"), *host = who.if_contains("hostid");
        if (host) _host = text(*host);
        if (user && host) {
            // From here on the scripts of this connection work directly on the stored state. The
            // pointer relies on Accounts keeping its elements in place.
            _account = &_world.accounts.state(text(*user), _host);
            _world.accounts.entered(text(*user), _host);
        }
    }
    // Checked after the login above, so that it applies to the account just entered.
    if (request.route.starts_with("areasrv.") && !_account->contains("player")) return {{{"code", 500}, {"subCode", 1104}}, {}, {}};
    try {
        auto script = this->script();
        script.bind("request", arguments);
        auto result = script.run(request.route);
        // Saved only after a script that ran to its end; an exception skips this.
        _world.accounts.save();
        return result;
    } catch (const std::exception& fault) {
        log("fault: " + request.route + ": " + fault.what());
        return {{{"code", 500}, {"subCode", 500}}, {}, {}};
    }
}

Script Connection::script()
{
    // Made anew for each run, so the bound names include roles created since the last one.
    Script script(_world.library, *_account, _world.dice);
    script.bind("ports", {{"gate", _world.ports.gate}, {"area", _world.ports.area}});
    script.bind("names", _world.accounts.names(_host));
    return script;
}

void Connection::deliver(const Request& request, const Outcome& outcome)
{
    // Id 0 means that nobody waits for a reply. Pushes and later scripts come through here with an
    // empty request for that reason.
    if (request.id)
        sendLate("replies", request.route, package(PackageType::Data, response(request.id, body(request.route, outcome.reply))));
    for (const auto& push : outcome.pushes) sendLate("pushes", push.route, pushed(push));
    // Only the newest plan for a file runs. If it is planned for 5 seconds and then again for 3,
    // the counter stands at 2, and the first timer finds its 1 outdated.
    for (const auto& later : outcome.later)
        after(later.seconds, [this, later, plan = ++_plans[later.file]] {
            if (plan == _plans[later.file]) run(later);
        });
}

void Connection::sendLate(const std::string& kind, const std::string& route, std::string bytes)
{
    const double seconds = _world.switches.lateness(kind);
    const std::string queue = _world.switches.queue(kind, route);
    auto& waiting = _late[queue];
    // Even a package without delay must queue behind those that wait, or it would overtake them.
    if (seconds == 0 && waiting.empty()) return send(route, std::move(bytes));
    const auto go = [this, route, bytes = std::move(bytes)] { send(route, bytes); };
    // Without a queue name each package keeps its own delay, and order is not kept.
    if (queue.empty()) return after(seconds, go);
    // Each time-out that ends sends the first in the queue. So none overtakes another, and each is late within the range of the pace.
    waiting.push_back(go);
    // With delays of 2 seconds and then 1, the first package leaves after 1 second and the second
    // after 2. The captured reference needs _late to keep its elements in place.
    after(seconds, [&waiting] {
        waiting.front()();
        waiting.pop_front();
    });
}

std::string Connection::pushed(const Push& push) const
{
    return package(PackageType::Data, world::push(push.route, body(push.route, push.body), _dictionary));
}

void Connection::run(const Later& later)
{
    if (_world.switches.find("drop", later.file)) return;
    // The outcome may plan further scripts, even the same file again, which makes it repeat.
    deliver({}, script().run(later.file));
}

void Connection::push(const std::string& route, const json::value& content)
{
    auto script = this->script();
    // Goes out directly, without the lateness that sendLate() adds. Null asks for the sample of
    // the route.
    send(route, pushed({route, content.is_null() ? script.sample(route) : script.fill(content)}));
}

void Connection::tell(const json::object& account, const Outcome& outcome)
{
    // Compares addresses, not contents: only a connection working on this very state is meant, and
    // several may share it.
    if (&account == _account && _socket.is_open()) deliver({}, outcome);
}

std::string Connection::body(const std::string& route, json::value content) const
{
    // Runs before the encoding and works on this call's own copy, so the outcome stays as it was.
    if (hooks.outgoing) hooks.outgoing(route, content);
    if (_schemas && content.is_object() && _world.serverBodies.has(route)) return _world.serverBodies.write(route, content.get_object());
    return json::serialize(content);
}

void Connection::after(double seconds, std::function<void()> action)
{
    // Holds the connection weakly, so a waiting timer does not keep it alive. The lock also lets
    // actions use a bare this while they run.
    const auto act = [weak = weak_from_this(), action = std::move(action)] {
        const auto self = weak.lock();
        if (!self || !self->_socket.is_open()) return;
        try {
            action();
        } catch (const std::exception& fault) {
            self->log(std::string("fault: ") + fault.what());
        }
    };
    // A hook can take over the waiting; it gets the same guarded action.
    if (hooks.after) return hooks.after(seconds, act);
    const auto pause = std::chrono::duration_cast<std::chrono::steady_clock::duration>(std::chrono::duration<double>(seconds));
    auto timer = std::make_shared<asio::steady_timer>(_socket.get_executor(), pause);
    // The handler holds the timer itself, which would otherwise be destroyed on return and fire at
    // once as cancelled.
    timer->async_wait([timer, act](boost::system::error_code) { act(); });
}

void Connection::log(const std::string& line) const
{
    _world.log(_server + " " + std::to_string(_number) + " " + line);
}

}
