#include "engine/io/Socket.h"

#include "engine/base/Loop.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>

namespace engine
{

using boost::asio::ip::tcp;
using boost::system::error_code;

static constexpr size_t MOST_A_TURN = 1 << 20; // bytes received in one iteration: a busy server must not hold up the loop
static constexpr size_t MOST_UNREAD = 1 << 26; // bytes; beyond that the server has to wait until some have been read

// One connection, from the look-up of the host name to the end. Handlers of an abandoned connection still hold it, but nobody looks at
// their results.
struct Socket::Connection {
    explicit Connection(boost::asio::io_context& context) : socket(context), resolver(context) {}
    tcp::socket socket;
    tcp::resolver resolver;
    std::optional<error_code> outcome; // of connecting; none while that is under way
    bool open = false, paused = false;
    std::string in, out;
    size_t taken = 0;   // bytes of `in` already read
    size_t written = 0; // bytes sent, but not yet reported by `Socket::written`

    error_code send()
    {
        error_code error;
        while (!out.empty() && !error) {
            const size_t count = socket.write_some(boost::asio::buffer(out), error);
            out.erase(0, count);
            written += count;
        }
        return error == boost::asio::error::would_block ? error_code() : error;
    }
};

struct Socket::Inner {
    boost::asio::io_context context;
    std::shared_ptr<Connection> connection;
    Milliseconds timeOut;
    TimerId timer = 0;
};

Socket::Socket(Milliseconds connectTimeOut) : _inner(std::make_unique<Inner>())
{
    _inner->timeOut = connectTimeOut;
    Loop::current().poll.add(this, &Socket::poll);
}

Socket::~Socket()
{
    close();
}

void Socket::connect(const std::string& host, int port)
{
    close();
    const auto c = _inner->connection = std::make_shared<Connection>(_inner->context);
    _inner->timer = after(_inner->timeOut, [this] { fail(std::make_error_code(std::errc::timed_out)); });
    if (port < 1 || port > 65535) {
        c->outcome = boost::asio::error::invalid_argument;
        return;
    }
    error_code notAnAddress; // an IP address needs no look-up, which would wait for another thread
    if (const auto address = boost::asio::ip::make_address(host, notAnAddress); !notAnAddress)
        return c->socket.async_connect({address, uint16_t(port)}, [c](error_code e) { c->outcome = e; });
    c->resolver.async_resolve(host, std::to_string(port), [c](error_code error, const tcp::resolver::results_type& found) {
        if (error) {
            c->outcome = error;
            return;
        }
        boost::asio::async_connect(c->socket, found, [c](error_code e, const tcp::endpoint&) { c->outcome = e; });
    });
}

void Socket::close()
{
    stop(_inner->timer);
    const std::shared_ptr<Connection> c = std::move(_inner->connection);
    if (!c) return;
    error_code ignored;
    c->resolver.cancel();
    c->socket.close(ignored);
}

void Socket::pause(bool paused)
{
    if (_inner->connection) _inner->connection->paused = paused;
}

bool Socket::isConnected() const
{
    return _inner->connection && _inner->connection->open;
}

size_t Socket::available() const
{
    const auto& c = _inner->connection;
    return c ? c->in.size() - c->taken : 0;
}

std::string Socket::read(size_t count)
{
    if (count > available()) throw std::out_of_range("socket: reading more than has arrived");
    if (!count) return {};
    Connection& c = *_inner->connection;
    std::string bytes = c.in.substr(c.taken, count);
    c.taken += count;
    if (c.taken == c.in.size()) {
        c.in.clear();
        c.taken = 0;
    }
    return bytes;
}

void Socket::write(std::string_view bytes)
{
    if (isConnected()) _inner->connection->out += bytes;
}

void Socket::flush()
{
    if (isConnected()) _inner->connection->send(); // an error is ignored: poll() meets it again, and reports it
}

// A listener may close, reconnect or destroy this socket: abandoned() checks that after each dispatch.
void Socket::poll()
{
    const auto c = _inner->connection;
    const auto me = life();
    const auto abandoned = [&] { return me.expired() || _inner->connection != c; };
    if (!c || c->paused) return;
    if (!c->open) {
        _inner->context.restart();
        _inner->context.poll();
        if (!c->outcome) return;
        if (*c->outcome) return fail(*c->outcome);
        stop(_inner->timer);
        c->open = true;
        error_code ignored; // if the connection is already lost, receive() reports it
        c->socket.non_blocking(true, ignored);
        c->socket.set_option(tcp::no_delay(true), ignored);
        connected.dispatch();
        if (abandoned()) return;
    }
    if (const error_code error = c->send()) return fail(error);
    if (c->written) {
        written.dispatch(std::exchange(c->written, 0));
        if (abandoned()) return;
    }
    receive();
}

void Socket::receive()
{
    const auto c = _inner->connection;
    const auto me = life();
    c->in.erase(0, std::exchange(c->taken, 0));
    const size_t before = c->in.size();
    error_code error;
    std::array<char, 1 << 16> part;
    while (!error && c->in.size() - before < MOST_A_TURN && c->in.size() < MOST_UNREAD)
        c->in.append(part.data(), c->socket.read_some(boost::asio::buffer(part), error));
    if (c->in.size() > before) {
        arrived.dispatch();
        if (me.expired() || _inner->connection != c || c->paused) return;
    }
    if (error == boost::asio::error::eof) {
        close();
        closed.dispatch();
    } else if (error && error != boost::asio::error::would_block) {
        fail(error);
    }
}

void Socket::fail(const std::error_code& error)
{
    close();
    const bool forbidden = error == std::errc::permission_denied || error == std::errc::operation_not_permitted;
    (forbidden ? securityError : ioError).dispatch(error.value(), error.message());
}

}
