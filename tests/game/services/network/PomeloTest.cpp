/*
 * Drives a Pomelo client against a GameServer on the loopback address and checks what the client
 * sends, reports and keeps to itself. Time passes through loop.turn(seconds), so intervals and
 * time-outs run without real waiting. Pushes, losses and kicks are appended to one string in the
 * order they arrive, and the tests compare that string whole, which checks order, duplicates and
 * omissions together. Where something must not happen, a test sends a marker push behind it or
 * turns the loop on for a while, then looks at the string again.
 */
#include "game/services/network/Pomelo.h"
#include "engine/base/Log.h"
#include "game/services/network/INetwork.h"
#include "support/GameServer.h"
#include "support/turnUntil.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game::network;

namespace
{

// Members are destroyed in reverse order, so the client goes while the loop and the server still
// exist.
struct PomeloTest : testing::Test, Listener {
    Loop loop;
    GameServer server;
    std::unique_ptr<Pomelo> client = std::make_unique<Pomelo>();
    std::string heard; // pushes by their routes, and what became of the connection
    std::optional<Record> greeting;

    PomeloTest()
    {
        client->pushed.add(this, [this](const std::string& route, const Record&) { heard += route + " "; });
        client->lost.add(this, [this] { heard += "lost "; });
        client->kicked.add(this, [this] { heard += "kicked "; });
    }
    void init(int port)
    {
        client->init("127.0.0.1", port, {this, [this](const Record& reply) { greeting = reply; }});
    }
    bool connect()
    {
        // An earlier greeting would end the wait below at once, before the new handshake is
        // answered.
        greeting.reset();
        init(server.port());
        return turnUntil(loop, [&] { return greeting.has_value(); });
    }
    // Sends a heartbeat, and waits until the client has it.
    bool beat()
    {
        // Packages arrive in order, so hearing the mark proves that the heartbeat sent ahead of it
        // has been handled.
        const std::string before = heard;
        server.send(3, "");
        server.push("mark", "{}");
        return hears(before + "mark ");
    }
    // How many heartbeats the client has sent.
    long beats()
    {
        // Gives packages under way a chance to arrive without moving the clock. The count runs
        // over the whole test, so a second heartbeat makes it 2.
        for (int i = 0; i < 20; ++i) loop.turn(0);
        return std::count(server.packages.begin(), server.packages.end(), "\x03");
    }
    bool hears(const std::string& all)
    {
        // Waits for the length and compares afterwards, so a wrong or surplus entry fails the
        // comparison instead of running until the wait gives up.
        turnUntil(loop, [&] { return heard.size() >= all.size(); });
        return heard == all;
    }
    Pomelo::Answer expect(int& answers)
    {
        return {this, [&answers](const Record&) { ++answers; }};
    }
};

}

TEST_F(PomeloTest, ShakesHandsAndAcknowledges)
{
    ASSERT_TRUE(connect());
    EXPECT_TRUE(turnUntil(loop, [&] { return server.packages.size() == 2; }));
    EXPECT_EQ(server.packages[1], "\x02");
    // The server keeps the type byte in front of the body, so the JSON starts at index 1.
    const Record info = *Record::parse(server.packages[0].substr(1));
    EXPECT_TRUE(info["sys"]["version"].isText() && info["sys"]["type"].isText() && info.has("user"));

    server.handshake = R"({"code":500,"sys":{"heartbeat":9}})";
    server.packages.clear();
    ASSERT_TRUE(connect());
    EXPECT_EQ((*greeting)["code"].integer(), 500);
    // A missing package cannot be waited for, so the loop gets 20 turns in which a wrong
    // acknowledgement would show up.
    for (int i = 0; i < 20; ++i) loop.turn(0);
    EXPECT_EQ(server.packages.size(), 1u) << "a refusal is not acknowledged";
    EXPECT_EQ(heard, "") << "closing the first connection tells nobody";
}

TEST_F(PomeloTest, BringsAnswersToTheirRequests)
{
    ASSERT_TRUE(connect());
    server.replies["a"] = R"({"n":1})";
    server.replies["b"] = R"({"n":2})";
    std::string answers;
    // The name is captured by value because the parameter is gone once note returns, while the
    // answer arrives later.
    const auto note = [&](const char* name) {
        return Pomelo::Answer(this, [&, name](const Record& r) { answers += name + r["n"].text(); });
    };
    client->request("a", Record::map(), note("a"));
    client->request("b", Record::map(), note("b"));
    client->notify("c", Record::map({{"x", 1}}));
    // Four characters are two notes, "a1" and "b2"; the third body belongs to the notice, which
    // gets no answer.
    ASSERT_TRUE(turnUntil(loop, [&] { return answers.size() == 4 && server.bodies.size() == 3; }));
    EXPECT_EQ(answers, "a1b2");
    // Packages 0 and 1 are the handshake and its acknowledgement, so the requests are 2 and 3 and
    // the notice is 4. The explicit length 3 keeps the zero byte, at which a plain literal would
    // end.
    EXPECT_EQ(server.packages[2].substr(0, 3), std::string("\x04\0\x01", 3)) << "the first id is 1";
    EXPECT_EQ(server.packages[4].substr(0, 2), "\x04\x02") << "a notice has none";

    server.send(4, "\x04\x01"
                   R"({"n":1})"); // answered already
    server.push("onChat", "{}");
    EXPECT_TRUE(hears("onChat "));
    EXPECT_EQ(answers, "a1b2");
}

TEST_F(PomeloTest, ReadsPackagesInPiecesOfAnySize)
{
    ASSERT_TRUE(connect());
    std::string all;
    // The package header is four bytes, so pieces of 1, 2 and 3 split the header itself, and 7
    // ends three bytes into a body.
    for (const size_t size : {size_t(1), size_t(2), size_t(3), size_t(7), size_t(0)}) {
        server.pieces = size;
        server.push("onOne", R"({"text":"longer than a piece"})");
        server.send(3, "");
        // A package of unknown type must be skipped along with its body, or onTwo behind it would
        // not be found.
        server.send(9, "unknown");
        server.push("onTwo", "{}");
        all += "onOne onTwo ";
        EXPECT_TRUE(hears(all)) << size;
    }
}

TEST_F(PomeloTest, AnswersHeartbeatsAfterTheInterval)
{
    ASSERT_TRUE(connect());
    ASSERT_TRUE(beat());
    loop.turn(2.9);
    EXPECT_EQ(beats(), 0);
    // 2.9 and 0.2 make 3.1 seconds since the server's heartbeat, just past the interval.
    loop.turn(0.2);
    EXPECT_TRUE(turnUntil(loop, [&] { return beats() == 1; }));
    ASSERT_TRUE(beat());
    loop.turn(3.1);
    EXPECT_TRUE(turnUntil(loop, [&] { return beats() == 2; })) << "and so on";
}

TEST_F(PomeloTest, AnswersNoHeartbeatsIfNoIntervalWasAgreed)
{
    server.handshake = R"({"code":200,"sys":{}})";
    ASSERT_TRUE(connect());
    ASSERT_TRUE(beat());
    loop.turn(100);
    EXPECT_EQ(beats(), 0);
}

TEST_F(PomeloTest, TellsOfAServerThatHasFallenSilent)
{
    ASSERT_TRUE(connect());
    ASSERT_TRUE(beat());
    loop.turn(3.1);
    EXPECT_TRUE(turnUntil(loop, [&] { return beats() == 1; }));
    loop.turn(5);
    server.push("between", "{}"); // restarts the time-out, though it is no heartbeat
    ASSERT_TRUE(hears("mark between "));
    // 22 seconds after the push the connection still stands, and at 24 it is given up. Had the
    // push not restarted the time-out, 5 + 22 = 27 seconds would already have ended it here.
    loop.turn(22);
    EXPECT_EQ(heard, "mark between ");
    loop.turn(2);
    EXPECT_EQ(heard, "mark between lost ");
    EXPECT_TRUE(turnUntil(loop, [&] { return !server.connections(); }));
}

TEST_F(PomeloTest, MissesNoConnectionThatWasClosedOnPurpose)
{
    ASSERT_TRUE(connect());
    ASSERT_TRUE(beat());
    loop.turn(3.1);
    client->disconnect(); // before the server has answered the heartbeat
    // Longer than the time-out, so one left running by disconnect would add "lost".
    loop.turn(30);
    EXPECT_EQ(heard, "mark ");
}

TEST_F(PomeloTest, ForgetsWhatIsNotAnswered)
{
    int answers = 0;
    // Made without a connection, this request is dropped rather than kept: the server is later
    // asked for "silent" alone.
    client->request("unsent", Record::map(), expect(answers));
    ASSERT_TRUE(connect());
    server.replies["silent"] = "";
    client->request("silent", Record::map(), expect(answers));
    ASSERT_TRUE(turnUntil(loop, [&] { return server.asked == "silent "; }));
    server.cut();
    ASSERT_TRUE(hears("lost "));
    ASSERT_TRUE(connect());
    // Answers both ids that the two requests could have taken. Neither may reach a callback, since
    // losing the connection forgets what was pending.
    server.send(4, "\x04\x02{}");
    server.send(4, "\x04\x01{}");
    server.push("mark", "{}");
    EXPECT_TRUE(hears("lost mark "));
    EXPECT_EQ(answers, 0);
}

TEST_F(PomeloTest, AnAnswerMayOpenTheNextConnection)
{
    ASSERT_TRUE(connect());
    GameServer other;
    // The callback closes and reopens the client from inside its own reading of the answer. What
    // is left of the old input must then be dropped, so "late" is not heard.
    client->request("hop", Record::map(), {this, [&](const Record&) {
                                               client->disconnect();
                                               init(other.port());
                                               greeting.reset();
                                           }});
    ASSERT_TRUE(turnUntil(loop, [&] { return server.asked == "hop "; }));
    server.push("late", "{}"); // in the same read as the answer
    ASSERT_TRUE(turnUntil(loop, [&] { return greeting.has_value(); }));
    EXPECT_EQ(other.accepted, 1);
    EXPECT_EQ(heard, "");
}

TEST_F(PomeloTest, TellsOfALostConnectionOnce)
{
    CapturedLog log;
    init(1); // nobody listens there
    EXPECT_TRUE(hears("lost "));
    EXPECT_TRUE(log.has("连接IO错误:127.0.0.1 port:1 ")) << log.lines();
    server.cutAt = {"connect"};
    init(server.port());
    EXPECT_TRUE(hears("lost lost "));
    server.cutAt.clear();
    ASSERT_TRUE(connect());
    server.send(5, "");
    EXPECT_TRUE(hears("lost lost kicked "));
    client->disconnect();
    for (int i = 0; i < 20; ++i) loop.turn(1);
    EXPECT_EQ(heard, "lost lost kicked ") << "the client's own close is not announced";

    ASSERT_TRUE(connect());
    server.send(3, ""); // the client's own heartbeat is due
    server.push("mark", "{}");
    ASSERT_TRUE(hears("lost lost kicked mark "));
    server.breakOff();
    EXPECT_TRUE(hears("lost lost kicked mark lost "));
    // Sixty seconds outlast both the heartbeat interval and the time-out, so a timer surviving the
    // loss would announce it a second time.
    for (int i = 0; i < 60; ++i) loop.turn(1);
    EXPECT_EQ(heard, "lost lost kicked mark lost ");
}

TEST_F(PomeloTest, GoesOnAfterWhatItCannotRead)
{
    ASSERT_TRUE(connect());
    CapturedLog log;
    server.push("onBroken", "{\"a\":");
    // Nesting 100000 levels deep has to be refused like any other unreadable body, without ending
    // the connection.
    server.push("onBroken", std::string(100000, '['));
    server.send(4, "");
    // An answer with id 127, which no request is waiting for.
    server.send(4, "\x04\x7f{}");
    // The fixture's listener was added first and still notes onFault; onGood shows that the
    // exception stops neither the client nor later pushes.
    client->pushed.add(this, [](const std::string& route, const Record&) {
        if (route == "onFault") throw std::runtime_error("a listener failed");
    });
    server.push("onFault", "{}");
    server.push("onGood", "{}");
    EXPECT_TRUE(hears("onFault onGood "));
    EXPECT_TRUE(log.has("onBroken: "));
    EXPECT_FALSE(log.has("onBroken: \n")) << "the reason follows";
    EXPECT_TRUE(log.has("a listener failed"));

    server.handshake = "no JSON";
    init(server.port());
    // An unreadable push is skipped, but an unreadable handshake ends the connection.
    EXPECT_TRUE(hears("onFault onGood lost "));
}

TEST_F(PomeloTest, KeepsTheOrderBehindALargePush)
{
    ASSERT_TRUE(connect());
    std::string large = R"({"list":[0)";
    while (large.size() < 1 << 20) large += ",123456789";
    server.push("onLarge", large + "]}");
    server.push("onNext", "{}");
    EXPECT_TRUE(hears("onLarge onNext "));

    struct Panel : INetwork {
        std::function<void()> largeArrived;
        void setReceiveByte(int bytes) override
        {
            if (bytes > 1 << 20) largeArrived();
        }
    } panel;
    // The panel is called while the client is still reading, so the disconnect is posted and runs
    // from the loop afterwards.
    panel.largeArrived = [&] { loop.post(this, [&] { client->disconnect(); }); }; // while a worker decodes it
    INetworkInst::install(&panel);
    server.push("onLarge", large + "]}");
    ASSERT_TRUE(turnUntil(loop, [&] { return !client->connected(); }));
    // The panel must go before onNew, which is just as large and would trigger another disconnect.
    INetworkInst::install(nullptr);
    ASSERT_TRUE(connect());
    server.push("onNew", large + "]}"); // takes as long
    // The second onLarge is missing because its connection was closed before the decoded push
    // could be delivered.
    EXPECT_TRUE(hears("onLarge onNext onNew ")) << heard;
}

TEST_F(PomeloTest, DeliversALargePushBeforeTheEndBehindIt)
{
    ASSERT_TRUE(connect());
    // Closing a socket with unread input can reset the connection and discard pushes still under
    // way, so the server first has to read the acknowledgement.
    ASSERT_TRUE(turnUntil(loop, [&] { return server.packages.size() == 2; }));
    server.push("onLarge", "[\"" + std::string(66000, 'a') + "\"]");
    server.push("onNext", "{}");
    server.closesWhenSent = true;
    EXPECT_TRUE(hears("onLarge onNext lost ")) << heard;
}

TEST_F(PomeloTest, TellsTheDebugPanelWhatItDoes)
{
    struct Panel : INetwork {
        std::string status;
        int received = 0, written = 0;
        Record sent, heard;
        void setSocketStatus(const std::string& s) override { status += s + " "; }
        void setReceiveByte(int bytes) override { received += bytes; }
        void setSendByte(int bytes) override { written += bytes; }
        void setSendMsg(const Record& message) override { sent = message; }
        void setReceiveMsg(const Record& message) override { heard = message; }
    } panel;
    INetworkInst::install(&panel);
    client->notify("offline", Record::map({{"a", 1}}));
    // The panel is told of a notice even without a connection. Notices and pushes carry no id and
    // are shown with reqid 0.
    EXPECT_EQ(panel.sent.json(), R"({"title":"发送","reqid":0,"route":"offline","msg":{"a":1}})");
    ASSERT_TRUE(connect());
    EXPECT_EQ(panel.received, int(4 + server.handshake.size()));
    ASSERT_TRUE(turnUntil(loop, [&] { return server.packages.size() == 2; })); // with everything read, the close is no connection error
    // Each recorded package includes its type byte, hence the 2 taken off. The acknowledgement has
    // an empty body and counts for its four header bytes alone; the offline notice adds nothing.
    const size_t bodies = server.packages[0].size() + server.packages[1].size() - 2;
    EXPECT_TRUE(turnUntil(loop, [&] { return panel.written == int(4 + 4 + bodies); })) << panel.written;
    EXPECT_EQ(INetworkInst::port, server.port());
    server.push("onChat", R"({"a":1})");
    ASSERT_TRUE(hears("onChat "));
    EXPECT_EQ(panel.heard.json(), R"({"title":"接收","reqid":0,"route":"onChat","msg":{"a":1}})");
    server.cut();
    ASSERT_TRUE(hears("onChat lost "));
    init(1); // nobody listens there
    ASSERT_TRUE(hears("onChat lost lost "));
    // Listeners hear "lost" in both cases, but the panel tells the end of an established
    // connection from a failed attempt to connect.
    EXPECT_EQ(panel.status, "已连接 断开 IOError ");
    // The panel is a local variable, so it is uninstalled before it goes out of scope.
    INetworkInst::install(nullptr);
}
