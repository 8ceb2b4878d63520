#pragma once
#include "engine/base/Signal.h"

#include <string>
#include <string_view>
#include <system_error>

namespace engine
{

// One TCP connection at a time. All signals are dispatched by the loop, never within the call that caused them.
class Socket : public Listener
{
public:
    explicit Socket(Milliseconds connectTimeOut = Milliseconds(8000));
    ~Socket() override;

    void connect(const std::string& host, int port); // closes an open connection first
    void close();                                    // dispatches nothing, and drops unread bytes
    bool isConnected() const;
    void pause(bool paused); // while an open connection is paused, nothing is received or reported, not even its end

    size_t available() const;       // bytes that have arrived and are not yet read
    std::string read(size_t count); // more than has arrived throws std::out_of_range

    void write(std::string_view bytes); // sent with the next flush() or iteration of the loop; dropped if not connected
    void flush();

    Signal<> connected;
    Signal<> closed;                               // by the server
    Signal<int, const std::string&> ioError;       // error number and message; also if connecting has timed out
    Signal<int, const std::string&> securityError; // the system forbids the connection
    Signal<> arrived;
    Signal<size_t> written; // bytes handed to the network since the last dispatch

private:
    struct Connection;
    struct Inner;

    void poll();
    void receive();
    void fail(const std::error_code& error);

    std::unique_ptr<Inner> _inner;
};

}
