/*
 * Runs Socket against servers on the loopback address and follows its notifications. The fixture
 * writes one letter for each, so that a text such as "CAX" shows which came and in what order. The
 * client moves on only while the loop turns, and the servers use blocking calls in between, on the
 * same thread. A test must therefore turn the loop before it waits for something from the client.
 */
#include "engine/io/Socket.h"

#include "support/turnUntil.h"

#include <boost/asio.hpp>
#include <gtest/gtest.h>

using namespace engine;
using boost::asio::ip::tcp;

namespace
{

// A server on a port of the system's choice. The kernel answers the client, so that accepting never waits.
struct Server {
    // Is never run: the calls on its sockets do their work at once.
    boost::asio::io_context context;
    tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
    int port() const { return acceptor.local_endpoint().port(); }
    tcp::socket accept() { return acceptor.accept(); }
};

void send(tcp::socket& to, std::string_view bytes)
{
    boost::asio::write(to, boost::asio::buffer(bytes));
}

struct SocketTest : testing::Test, Listener {
    Loop loop;
    Server server;
    // Held by pointer, so that a test can destroy it in the middle of a notification.
    std::unique_ptr<Socket> socket = std::make_unique<Socket>();
    std::string heard; // the notifications, a letter each
    int error = 0;

    SocketTest()
    {
        socket->connected.add(this, [this] { heard += 'C'; });
        socket->closed.add(this, [this] { heard += 'X'; });
        socket->arrived.add(this, [this] { heard += 'A'; });
        socket->ioError.add(this, [this](int number, const std::string& text) {
            heard += 'E';
            error = number;
            EXPECT_FALSE(text.empty());
        });
        socket->securityError.add(this, [this](int, const std::string&) { heard += 'S'; });
    }
    bool hears(std::string_view all)
    {
        // Waits for the number of letters and then compares them all, so a wrong letter fails as
        // well as a missing one.
        return turnUntil(loop, [&] { return heard.size() >= all.size(); }) && heard == all;
    }
    tcp::socket open()
    {
        heard.clear();
        socket->connect("localhost", server.port());
        // Connected is told before the server accepts, as the kernel has already completed the
        // connection.
        EXPECT_TRUE(hears("C")) << heard;
        return server.accept();
    }
};

}

TEST_F(SocketTest, ReadsWhatHasArrived)
{
    tcp::socket peer = open();
    // Split in two, as the escape would otherwise take in "abc" as further hex digits.
    send(peer, "\xff"
               "abc");
    ASSERT_TRUE(turnUntil(loop, [&] { return socket->available() == 4; }));
    EXPECT_EQ(socket->read(1), "\xff");
    EXPECT_EQ(socket->read(2), "ab");
    // Asking for more than there is throws and takes nothing: the "c" stays and comes first in the
    // next read.
    EXPECT_THROW(socket->read(2), std::out_of_range);
    EXPECT_EQ(socket->available(), 1u);
    send(peer, "de");
    ASSERT_TRUE(turnUntil(loop, [&] { return socket->available() == 3; }));
    EXPECT_EQ(socket->read(3), "cde");
}

TEST_F(SocketTest, WritesMoreThanTheNetworkTakesAtOnce)
{
    tcp::socket peer = open();
    size_t told = 0;
    socket->written.add(this, [&](size_t count) { told += count; });
    // These 20 MiB are meant to be more than the system buffers, so the rest must go out while the
    // loop turns.
    const std::string much(20 << 20, 'm');
    socket->write(much);
    socket->flush();
    EXPECT_EQ(told, 0u); // later, not inside the call
    // A blocking read would hold the thread that the client needs to send the rest.
    peer.non_blocking(true);
    std::vector<char> part(1 << 20);
    size_t received = 0;
    ASSERT_TRUE(turnUntil(loop, [&] {
        // Takes the error that no bytes are there yet; the count is then 0 and the loop turns
        // again.
        boost::system::error_code none;
        received += peer.read_some(boost::asio::buffer(part), none);
        return received == much.size();
    }));
    // The last bytes may reach the peer before the client has told that they were written.
    loop.turn(0);
    EXPECT_EQ(told, much.size());
}

TEST_F(SocketTest, TellsACloseByTheServerAfterItsLastBytes)
{
    tcp::socket peer = open();
    std::string last;
    socket->arrived.add(this, [&] { last += socket->read(socket->available()); });
    send(peer, "bye");
    peer.close();
    // The bytes are told before the close, and the listener can still read them.
    EXPECT_TRUE(hears("CAX")) << heard;
    EXPECT_EQ(last, "bye");
    EXPECT_FALSE(socket->isConnected());
    // Without a connection both calls must return without throwing, and the same socket can
    // connect again.
    socket->write("into nowhere");
    socket->flush();
    open();
}

TEST_F(SocketTest, TellsThatTheConnectionBroke)
{
    tcp::socket peer = open();
    peer.set_option(boost::asio::socket_base::linger(true, 0)); // so that closing resets the connection
    peer.close();
    EXPECT_TRUE(hears("CE")) << heard;
    EXPECT_EQ(error, ECONNRESET);
    EXPECT_FALSE(socket->isConnected());
}

TEST_F(SocketTest, TellsNothingWhileItIsPaused)
{
    tcp::socket peer = open();
    socket->pause(true);
    send(peer, "later");
    peer.close();
    // Neither the bytes nor the close may be told now. Both must come, in their order, once the
    // pause ends.
    for (int i = 0; i < 20; ++i) loop.turn(1);
    EXPECT_EQ(heard, "C");
    socket->pause(false);
    EXPECT_TRUE(hears("CAX")) << heard;
}

TEST_F(SocketTest, ItsOwnCloseIsSilent)
{
    tcp::socket first = open();
    send(first, "old");
    ASSERT_TRUE(turnUntil(loop, [&] { return socket->available() == 3; }));
    tcp::socket second = open(); // closes the first
    // Unread bytes of the old connection must not mix with those of the new one.
    EXPECT_EQ(socket->available(), 0u);
    char c;
    boost::system::error_code error;
    // Nothing was sent to the first peer, so its read can only end with the connection.
    boost::asio::read(first, boost::asio::buffer(&c, 1), error);
    EXPECT_TRUE(error);
    socket->write("bye");
    socket->flush(); // sends it before the end
    socket->close();
    std::string last;
    // Reads until the connection ends, so it also shows that close() sent off what was flushed.
    boost::asio::read(second, boost::asio::dynamic_buffer(last), error);
    EXPECT_EQ(last, "bye");
    for (int i = 0; i < 5; ++i) loop.turn(1);
    // The own close gives neither an X nor an E.
    EXPECT_EQ(heard, "C");
}

TEST_F(SocketTest, TellsWhyNoConnectionCame)
{
    // Asked for before the acceptor closes, so it is a port where nobody listens any more.
    const int port = server.port();
    server.acceptor.close();
    const struct {
        const char* host;
        int port;
    } cases[] = {{"127.0.0.1", port}, {"127.0.0.1", 0}, {"127.0.0.1", 65536}, {"no such host", 80}};
    for (const auto& c : cases) {
        heard.clear();
        socket->connect(c.host, c.port);
        // Even a port that can be refused at once is reported only later, by the loop.
        EXPECT_EQ(heard, "");
        EXPECT_TRUE(hears("E")) << c.host << c.port << heard;
    }
    Server other; // to which it stays connected, whatever was tried before
    heard.clear();
    socket->connect("127.0.0.1", other.port());
    EXPECT_TRUE(hears("C"));
    const tcp::socket peer = other.accept();
    // Longer than the time allowed for connecting, so a timer left from a failed attempt would go
    // off here.
    loop.turn(10);
    loop.turn(0);
    EXPECT_EQ(heard, "C");
}

TEST_F(SocketTest, GivesUpWhenTheTimeIsOver)
{
    // A listener whose queue is full lets further attempts wait.
    server.acceptor.listen(0);
    std::vector<tcp::socket> crowd;
    // Each attempt starts inside the call and takes a place in the queue. The handlers stay empty,
    // as the context never runs.
    for (int i = 0; i < 4; ++i) crowd.emplace_back(server.context).async_connect(server.acceptor.local_endpoint(), [](auto) {});
    socket->connect("127.0.0.1", server.port());
    // These turns make 7.9 seconds and the next one 8.1, so the limit lies between them.
    for (int i = 0; i < 79; ++i) loop.turn(0.1);
    EXPECT_EQ(heard, "");
    loop.turn(0.2);
    EXPECT_EQ(heard, "E");
    EXPECT_EQ(error, ETIMEDOUT);
}

TEST_F(SocketTest, MayEndOrHopInsideANotification)
{
    tcp::socket peer = open();
    Server area;
    // Reads one letter: an "h" moves the socket to the other server, anything else destroys it,
    // both while it is still notifying.
    socket->arrived.add(this, [&] {
        if (socket->read(1) == "h")
            socket->connect("127.0.0.1", area.port());
        else
            socket.reset();
    });
    send(peer, "hop");
    peer.close();
    // The "op" left over and the close of the first server belong to the old connection, so no
    // further A and no X come between.
    EXPECT_TRUE(hears("CAC")) << heard;
    tcp::socket next = area.accept();
    send(next, "end");
    next.close();
    EXPECT_TRUE(hears("CACA")) << heard;
    EXPECT_FALSE(socket);
    // Turns once more, so that anything still registered for the destroyed socket would show.
    loop.turn(0);
}
