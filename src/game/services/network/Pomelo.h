#pragma once
#include "engine/io/Socket.h"
#include "game/services/network/Message.h"
#include "game/services/network/Package.h"

#include <map>

namespace game::network
{

// The protocol client: one connection at a time, to the gate server and then to the area server. It shakes hands, answers heartbeats, and
// brings requests together with their replies. The worst that a server's data can do is to end the connection.
class Pomelo : public engine::Listener
{
public:
    using Answer = engine::Callback<const engine::Record&>;

    Pomelo();

    // Connects, after closing what was open. `handshaken` gets the server's reply, whatever its code, once.
    void init(const std::string& host, int port, Answer handshaken);
    void disconnect(); // without dispatching `lost`
    bool connected() const { return _socket.isConnected(); }

    // Without a connection nothing is sent. `answer` never runs if there is no connection, or if it ends before the reply.
    void request(const std::string& route, const engine::Record& body, Answer answer);
    void notify(const std::string& route, const engine::Record& body);

    engine::Signal<const std::string&, const engine::Record&> pushed; // route and body
    engine::Signal<> kicked;                                          // the server will close the connection
    engine::Signal<> lost;                                            // closed by the server, broken, or not established

private:
    struct Request {
        std::string route;
        Answer answer;
    };

    void onConnected();
    void onClosed();
    void onError(int number, const std::string& text);
    void onForbidden(int number, const std::string& text);
    void fail(const std::string& kind, const std::string& status, int number, const std::string& text);
    void onWritten(size_t bytes);

    void receive();
    void handle(uint8_t type, std::string body);
    void handshake(std::string_view reply);
    void data(std::string bytes);
    void decodeOnWorker(MessageCodec::Head head, std::string bytes);
    void deliver(const Message& message);
    void beat();
    void startSilenceTimer();
    void send(uint32_t id, const std::string& route, const engine::Record& body);
    void write(Package::Type type, std::string_view body = {});
    void end(); // forgets what belongs to the connection
    std::string address() const;

    engine::Socket _socket;
    Answer _handshaken;
    std::shared_ptr<const MessageCodec> _codec = std::make_shared<MessageCodec>(); // replaced, never changed, as a worker may be using it
    std::map<uint32_t, Request> _requests;                                         // sent, and not yet answered
    uint32_t _lastId = 0;
    std::optional<Package> _pending; // its header has been read
    bool _decoding = false;          // a large body is on a worker; what follows waits
    unsigned _connectionNumber = 0;  // by which late results are recognised
    int _heartbeatSeconds = 0;       // 0: heartbeats are not answered
    engine::TimerId _beatTimer = 0, _silenceTimer = 0;
};

}
