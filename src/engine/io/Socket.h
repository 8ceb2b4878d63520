#pragma once
#include "engine/base/Signal.h"

#include <string>
#include <string_view>
#include <system_error>

namespace engine
{

// One TCP connection at a time. Every notification comes on a turn of the loop after the call that caused it.
class Socket : public Listener
{
public:
    explicit Socket(Milliseconds connectTimeOut = Milliseconds(8000));
    ~Socket() override;

    void connect(const std::string& host, int port); // closes an open connection first
    void close();                                    // raises nothing, and drops what has arrived
    bool isConnected() const;
    void pause(bool paused); // meanwhile nothing is told of this connection, not even its end

    size_t available() const;       // bytes that have arrived and are not yet read
    std::string read(size_t count); // more than has arrived throws std::out_of_range

    void write(std::string_view bytes); // goes out with the next flush or turn; nowhere when not connected
    void flush();

    Signal<> connected;
    Signal<> closed;                               // by the server
    Signal<int, const std::string&> ioError;       // number and text; also when no connection came about in time
    Signal<int, const std::string&> securityError; // the system forbids the connection
    Signal<> arrived;
    Signal<size_t> written; // bytes given to the network since the last such notice

private:
    struct Connection;
    struct Inner;

    void poll();
    void receive();
    void fail(const std::error_code& error);

    std::unique_ptr<Inner> _inner;
};

}
