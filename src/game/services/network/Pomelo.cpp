/*
 * Runs one connection over a socket and turns its bytes into handshakes, heartbeats and messages.
 * init() connects, onConnected() sends the handshake, and handshake() takes the reply and hands it
 * to the callback given to init(). receive() cuts the stream into packages, handle() sorts them by
 * type, and data() decodes messages, which deliver() gives to the waiting request or dispatches as
 * a push. While a worker decodes a large body, `_decoding` holds back the packages behind it,
 * which keeps their order. However a connection ends, end() resets the state that belongs to it.
 */
#include "game/services/network/Pomelo.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "game/services/network/Bytes.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/INetwork.h"

namespace game::network
{

using engine::Log;
using engine::Record;
using engine::text;

static constexpr size_t LARGE_BODY = 64 << 10; // bytes; larger ones are decoded on a worker, so that no frame waits

static constexpr int HEARTBEAT_TIMEOUT = 20; // seconds that the reply to a heartbeat may be late

static INetwork silent;
// Not null at any time, so callers of network() need no check. An installed object is not owned:
// it must be replaced here before it is destroyed.
static INetwork* theNetwork = &silent;

INetwork& INetworkInst::network()
{
    return *theNetwork;
}

void INetworkInst::install(INetwork* network)
{
    theNetwork = network ? network : &silent;
}

Pomelo::Pomelo()
{
    _socket.connected.add(this, &Pomelo::onConnected);
    _socket.closed.add(this, &Pomelo::onClosed);
    _socket.ioError.add(this, &Pomelo::onError);
    _socket.securityError.add(this, &Pomelo::onForbidden);
    _socket.arrived.add(this, &Pomelo::receive);
    _socket.written.add(this, &Pomelo::onWritten);
}

std::string Pomelo::address() const
{
    return text(INetworkInst::host, " port:", INetworkInst::port);
}

void Pomelo::init(const std::string& host, int port, Answer handshaken)
{
    // Comes first because it clears `_handshaken`, which the next line sets.
    end();
    _handshaken = std::move(handshaken);
    INetworkInst::host = host;
    INetworkInst::port = port;
    INetworkInst::network().addDebug("连接远程地址:" + address());
    _socket.connect(host, port);
}

void Pomelo::disconnect()
{
    INetworkInst::network().addDebug("主动断开:" + address());
    _socket.close();
    end();
}

void Pomelo::end()
{
    // A worker's result that arrives later still holds the old number, and decodeOnWorker()
    // discards it.
    ++_connectionNumber;
    // A header left over from the old stream would make the first bytes of the next connection
    // pass for a body.
    _pending.reset();
    _decoding = false;
    _requests.clear();
    _handshaken = {};
    stop(_beatTimer);
    stop(_silenceTimer);
}

void Pomelo::request(const std::string& route, const Record& body, Answer answer)
{
    // The first id is 1, since 0 stands for a notice in MessageCodec::encode().
    const uint32_t id = ++_lastId;
    // Stored before sending, because the reply brings only the id, and data() finds the route to
    // decode it by here.
    if (_socket.isConnected()) _requests[id] = {route, std::move(answer)};
    send(id, route, body);
}

void Pomelo::notify(const std::string& route, const Record& body)
{
    send(0, route, body);
}

void Pomelo::send(uint32_t id, const std::string& route, const Record& body)
{
    // Reported even if there is no connection and nothing is sent.
    INetworkInst::network().setSendMsg(Record::map({{"title", "发送"}, {"reqid", id}, {"route", route}, {"msg", body}}));
    if (_socket.isConnected()) write(Package::TYPE_DATA, _codec->encode(id, route, body));
}

void Pomelo::write(Package::Type type, std::string_view body)
{
    _socket.write(Package::encode(type, body));
    _socket.flush();
}

void Pomelo::beat()
{
    // The timer has run out. handle() starts the next one only while this is 0.
    _beatTimer = 0;
    write(Package::TYPE_HEARTBEAT);
    startSilenceTimer();
}

// Ends the connection if the server stays silent. The system itself would notice only after a quarter of an hour.
void Pomelo::startSilenceTimer()
{
    stop(_silenceTimer);
    // With a heartbeat of 10 seconds, the connection is closed after 30 seconds in which nothing
    // arrives.
    _silenceTimer = after(std::chrono::seconds(_heartbeatSeconds + HEARTBEAT_TIMEOUT), [this] {
        _socket.close();
        fail("服务器无响应:", "IOError", 0, "silence");
    });
}

void Pomelo::onConnected()
{
    INetworkInst::network().addDebug("连接:" + address() + "成功");
    INetworkInst::network().setSocketStatus("已连接");
    static const Record info =
        Record::map({{"sys", Record::map({{"version", "1.0.0"}, {"type", "cpp-client"}, {"pomelo_version", "0.7.x"}})}, {"user", nullptr}});
    write(Package::TYPE_HANDSHAKE, info.json());
}

void Pomelo::onClosed()
{
    end();
    INetworkInst::network().addDebug("连接:" + address() + "关闭");
    INetworkInst::network().setSocketStatus("断开");
    lost.dispatch();
}

void Pomelo::onError(int number, const std::string& message)
{
    fail("连接IO错误:", "IOError", number, message);
}

void Pomelo::onForbidden(int number, const std::string& message)
{
    fail("连接安全沙箱错误:", "SecurityError", number, message);
}

void Pomelo::fail(const std::string& kind, const std::string& status, int number, const std::string& message)
{
    // Precedes the dispatch of `lost`, as in onClosed(): a listener may call init() at once, and a
    // later end() would wipe the new connection's state.
    end();
    const std::string line = text(kind, address(), " error:", number, " msg:", message);
    Log::warning(line);
    INetworkInst::network().addDebug(line);
    INetworkInst::network().setSocketStatus(status);
    lost.dispatch();
}

void Pomelo::onWritten(size_t bytes)
{
    INetworkInst::network().setSendByte(int(bytes));
}

// Handling a package may close the connection or open another, so each pass reads the members anew.
void Pomelo::receive()
{
    // Arriving bytes only put the deadline off. It takes a heartbeat package, in handle(), to stop
    // the timer.
    if (_silenceTimer) startSilenceTimer(); // the server lives, but its heartbeat is still due
    while (!_decoding) {
        if (!_pending) {
            if (_socket.available() < Package::HEADER_BYTES) return;
            _pending = Package::decode(_socket.read(Package::HEADER_BYTES));
        }
        // The header stays in `_pending` until the whole body is there: with a length of 500 and
        // 300 bytes available, the next call resumes at this point.
        if (_socket.available() < _pending->length) return;
        const Package package = *std::exchange(_pending, {});
        std::string body = _socket.read(package.length);
        INetworkInst::network().setReceiveByte(int(Package::HEADER_BYTES + body.size()));
        engine::Loop::current().guard("server message", [&] { handle(package.type, std::move(body)); });
    }
}

void Pomelo::handle(uint8_t type, std::string body)
{
    // Packages of other types are read and dropped.
    switch (type) {
    case Package::TYPE_HANDSHAKE: return handshake(body);
    case Package::TYPE_HEARTBEAT:
        stop(_silenceTimer);
        // The beat answers the server's heartbeat after the agreed interval. A second heartbeat in
        // the meantime starts no second timer.
        if (_heartbeatSeconds > 0 && !_beatTimer) _beatTimer = after(std::chrono::seconds(_heartbeatSeconds), &Pomelo::beat);
        return;
    case Package::TYPE_DATA: return data(std::move(body));
    case Package::TYPE_KICK: INetworkInst::network().addDebug("收到TYPE_KICK:" + address()); return kicked.dispatch();
    }
}

void Pomelo::handshake(std::string_view body)
{
    std::string error;
    const std::optional<Record> reply = Record::parse(body, &error);
    if (!reply) {
        _socket.close();
        return fail("握手失败:", "IOError", 0, error);
    }
    if ((*reply)["code"].integer() == GatewayType::ROUTE_RETURN_OK) {
        if (const Record& sys = (*reply)["sys"]; sys.isMap()) {
            // Starts from a copy of the old codec, so route names from earlier handshakes remain
            // known unless the new dictionary gives their codes to other routes.
            auto codec = std::make_shared<MessageCodec>(*_codec);
            codec->init(sys);
            _codec = std::move(codec);
            _heartbeatSeconds = sys["heartbeat"].integer();
        }
        // Sent only for ROUTE_RETURN_OK. With another code the codec and the heartbeat stay as
        // they were, and the callback alone decides what follows.
        write(Package::TYPE_HANDSHAKE_ACK);
    }
    // The member is emptied before the callback runs, as the callback may call init(), which sets
    // a new one.
    std::exchange(_handshaken, {})(*reply);
}

void Pomelo::data(std::string bytes)
{
    const auto routeOf = [this](uint32_t id) {
        const auto request = _requests.find(id);
        return request == _requests.end() ? std::string() : request->second.route;
    };
    try {
        // The head is decoded here even for large messages, because routeOf reads `_requests`,
        // which belongs to this thread. Only the body goes to a worker.
        MessageCodec::Head head = _codec->decodeHead(bytes, routeOf);
        if (bytes.size() >= LARGE_BODY) return decodeOnWorker(std::move(head), std::move(bytes));
        head.message.body = _codec->decodeBody(head.message.route, std::string_view(bytes).substr(head.bytes));
        deliver(head.message);
    } catch (const Malformed& e) {
        Log::warning("message dropped: ", e.what());
    }
}

void Pomelo::decodeOnWorker(MessageCodec::Head head, std::string bytes)
{
    using Decoded = std::optional<Message>;
    auto decode = [codec = _codec, head = std::move(head), bytes = std::move(bytes)]() -> Decoded {
        try {
            // A copy, since the captures of a lambda without `mutable` are const.
            Message message = head.message;
            message.body = codec->decodeBody(message.route, std::string_view(bytes).substr(head.bytes));
            return message;
        } catch (const std::exception& e) { // whatever it is: the connection must go on
            Log::warning("message dropped: ", e.what());
            return std::nullopt;
        }
    };
    auto decoded = [this, connection = _connectionNumber](Decoded message) {
        // The flag and the pause may by now belong to a newer connection, so a late result must
        // not touch them.
        if (connection != _connectionNumber) return;
        _decoding = false;
        _socket.pause(false);
        // The body could not be read, but the packages behind it still have to be handled.
        if (!message) return receive();
        engine::Loop::current().guard("server message", [&] { deliver(*message); });
        // Frees the message on a worker, as that takes long too.
        engine::Loop::current().inBackground<bool>(
            this, [end = std::move(message)] { return true; }, [](bool) {});
        // Takes up the packages that arrived during the decoding, for which receive() did not run
        // its loop.
        receive();
    };
    _decoding = true;
    _socket.pause(true); // or the end of the connection would be reported before this message
    engine::Loop::current().inBackground<Decoded>(this, std::move(decode), std::move(decoded));
}

void Pomelo::deliver(const Message& message)
{
    INetworkInst::network().setReceiveMsg(
        Record::map({{"title", "接收"}, {"reqid", message.id}, {"route", message.route}, {"msg", message.body}}));
    if (message.type == Message::TYPE_RESPONSE) {
        // Taken out of the map before the answer runs, as the answer may end the connection, and
        // end() clears the map with its callbacks.
        auto request = _requests.extract(message.id);
        if (!request.empty()) request.mapped().answer(message.body);
    } else {
        pushed.dispatch(message.route, message.body);
    }
}

}
