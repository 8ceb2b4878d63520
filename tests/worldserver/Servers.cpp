/*
 * Runs login, gate and area servers against a bare socket client over loopback and checks the
 * bytes and JSON that come back. Client and servers share one io_context on one thread, so the
 * servers make progress just while a test drives it through Peer::until. Tests alter the servers'
 * behaviour by posting JSON to /control, then look at what a Peer receives. Where timing matters,
 * hooks.after is replaced, and the test carries out the delayed steps itself. Switches and
 * accounts are also tested directly, without a connection.
 */
#include "world/server/Servers.h"
#include "world/server/Hooks.h"
#include <boost/asio.hpp>
#include <fstream>
#include <gtest/gtest.h>

namespace asio = boost::asio;
namespace json = boost::json;
using namespace world;
using namespace std::string_literals;

namespace
{

/// A client that knows nothing but bytes.
struct Peer {
    // The connect and the later writes block, which works on one thread because the system accepts
    // the connection and buffers the bytes before the servers get to run.
    Peer(asio::io_context& io, uint16_t port) : io(io), socket(io)
    {
        socket.connect({asio::ip::address_v4::loopback(), port});
        read();
    }

    // Keeps one read pending until an error or the end of the stream, and appends whatever arrives
    // to `in`, however the bytes were split.
    void read()
    {
        socket.async_read_some(asio::buffer(buffer), [this, alive = std::weak_ptr(life)](boost::system::error_code error, size_t count) {
            // Destroying a Peer cancels its read, but the handler still runs later on the shared
            // io_context. By then `this` dangles, so the weak pointer has to be checked before any
            // member is touched.
            if (alive.expired()) return;
            // Comes before the look at the error, so that bytes are kept in any case.
            in.append(buffer.data(), count);
            ended = static_cast<bool>(error);
            if (!ended) read();
        });
    }
    void write(const std::string& bytes) { asio::write(socket, asio::buffer(bytes)); }
    // Runs one handler at a time and checks again after each. It gives up when five seconds pass
    // without a handler; the limit starts anew with each one, so it does not bound the whole wait.
    bool until(const std::function<bool()>& done)
    {
        while (!done())
            if (io.run_one_for(std::chrono::seconds(5)) == 0) return false;
        return true;
    }

    /// The body of the next package of this type; empty once the connection has ended.
    std::string package(char type)
    {
        // Packages of other types are thrown away on the way to the wanted one, so a test must ask
        // for them in the order in which they arrive.
        while (true) {
            const auto byte = [&](size_t at) { return static_cast<uint8_t>(in[at]); };
            // The head is one byte of type and three of length, highest first: 04 00 00 42
            // announces 66 bytes, 70 with the head. Under four bytes the length is unknown, and
            // SIZE_MAX keeps the wait going.
            const auto size = [&] { return in.size() < 4 ? SIZE_MAX : size_t{4} + (byte(1) << 16 | byte(2) << 8 | byte(3)); };
            // Both lambdas read `in` anew, as it grows during the wait. Packages that were
            // complete before the connection ended are still handed out; a cut-off one counts as
            // none.
            if (!until([&] { return in.size() >= size() || ended; }) || in.size() < size()) return {};
            const std::string whole = in.substr(0, size());
            in.erase(0, whole.size());
            if (whole[0] == type) return whole.substr(4);
        }
    }
    // Sends type 1 with the body {}, waits for the answer and confirms it with an empty package of
    // type 2. Gives a JSON null when the connection ended first. The s suffix matters: without it
    // the literals would stop at their first zero byte.
    json::value shakeHands()
    {
        write("\x01\0\0\x02{}"s);
        const auto reply = package(1);
        if (reply.empty()) return {};
        write("\x02\0\0\0"s);
        return json::parse(reply);
    }
    /// With the route as a text.
    void request(char id, const std::string& route, const std::string& body)
    {
        // A zero byte, the id, the length of the route in one byte, the route and the body.
        // Entering with ENTER takes 3 + 28 + 35 = 66 bytes.
        const std::string message = "\x00"s + id + static_cast<char>(route.size()) + route + body;
        // The top byte of the length is fixed at zero, so a message has to stay below 65536 bytes.
        write("\x04\0"s + static_cast<char>(message.size() >> 8) + static_cast<char>(message.size()) + message);
    }
    /// Sends a request and gives the reply, or "" once the connection has ended.
    std::string ask(const std::string& route, const std::string& body)
    {
        request(7, route, body);
        const auto reply = package(4);
        // A reply starts with 4 and the id of its request. Any other message is returned whole, so
        // a push that arrives first makes the comparison in the test fail instead of passing for
        // the reply.
        return reply.starts_with("\x04\x07") ? reply.substr(2) : reply;
    }

    asio::io_context& io;
    asio::ip::tcp::socket socket;
    std::array<char, 65536> buffer{};
    std::string in;
    bool ended = false;
    // Held by nobody else, so it expires together with the Peer.
    std::shared_ptr<bool> life = std::make_shared<bool>();
};

// Gives each test its own world, ports and log.
struct ServersTest : testing::Test {
    ServersTest()
    {
        world.log = [this](const std::string& line) { log += line + "\n"; };
        servers.control({{"drop", {{"data/farm", true}}}});
    }

    // Sends a POST when there is a body, otherwise a GET, and returns the answer without its head.
    // The request asks for the connection to be closed, and that close marks the end of the
    // answer.
    std::string http(const std::string& target, const std::string& body = {})
    {
        Peer peer(io, world.ports.http);
        peer.write((body.empty() ? "GET " : "POST ") + target +
                   " HTTP/1.1\r\nHost: x\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
        EXPECT_TRUE(peer.until([&] { return peer.ended; }));
        // With nothing received, find gives npos and the sum wraps to 3; the minimum brings it
        // down to 0, so that substr does not throw.
        return peer.in.substr(std::min(peer.in.find("\r\n\r\n") + 4, peer.in.size()));
    }

    World world{REPLIES, "", ""};
    std::string log;
    asio::io_context io;
    // Declared last and so destroyed first, while the io_context it works on still exists.
    Servers servers{io, world, {}};
};

constexpr const char* ENTER = R"({"token":{"uid":"1","hostid":"24"}})";

}

// Follows a player's path, where each answer gives the port for the next step: login, gate, area.
// Account 1 has a player on host 24 and account 9 has none.
TEST_F(ServersTest, LogsInOverBothServers)
{
    const auto login = json::parse(http("/api/login_u8?platid=7&openid=1&hostid=24&sig=hidden"));
    EXPECT_EQ(login.at("createPlayer"), "false");
    EXPECT_EQ(json::parse(http("/api/login_u8?openid=9&hostid=24")).at("createPlayer"), "true");

    Peer gate(io, login.at("serverPort").to_number<uint16_t>());
    EXPECT_EQ(gate.shakeHands().at("code"), 200);
    const auto place = json::parse(gate.ask("gate.gateHandler.queryEntry", R"({"uid":"1"})"));
    Peer area(io, place.at("port").to_number<uint16_t>());
    const auto code = area.shakeHands().at("sys").at("dict").at("onInitData").to_number<int>();
    EXPECT_EQ(area.ask("connector.entryHandler.entry", ENTER), R"({"code":200})");
    // The first push after the reply must be onInitData. Its route is sent as a two-byte number,
    // which has to match the one that the handshake gave out in `dict`.
    EXPECT_EQ(area.package(4).substr(0, 3), "\x07\0"s + static_cast<char>(code));

    // The uid is masked in the log, and the signature from the login address must not turn up at
    // all.
    EXPECT_NE(log.find("area 1 connector.entryHandler.entry {\"uid\":\"***\",\"hostid\":\"24\"}\n"), std::string::npos) << log;
    EXPECT_EQ(log.find("hidden"), std::string::npos);
}

TEST_F(ServersTest, SwitchesChangeTheAnswers)
{
    // The rows depend on their order: switches stay set between them, so a row empties what an
    // earlier one set. `cut` is not emptied before `pieces`, which relies on a cut being used up
    // by the connection it ends.
    const struct {
        const char *switches, *answer;
    } cases[] = {
        {R"({"refuse":{"connector.*":7}})", R"({"code":500,"subCode":7})"},
        {R"({"refuse":{},"answer":{"connector.entryHandler.entry":{"code":300}}})", R"({"code":300})"},
        {R"({"answer":{},"delay":{"connector.entryHandler.entry":20}})", R"({"code":200})"},
        {R"({"delay":{},"cut":["connector.entryHandler.entry"]})", ""},
        {R"({"cut":["half connector.entryHandler.entry"]})", ""},
        {R"({"cut":["area handshake"]})", ""},
        {R"({"pieces":3})", R"({"code":200})"},
        {R"({"pieces":0,"bodies":"schema"})", R"({"code":200})"},
    };
    for (const auto& [switches, answer] : cases) {
        http("/control", switches);
        Peer area(io, world.ports.area);
        const bool shaken = !area.shakeHands().is_null();
        // After a cut handshake there is nobody to ask, and the empty text stands for the ended
        // connection.
        EXPECT_EQ(shaken ? area.ask("connector.entryHandler.entry", ENTER) : "", answer) << switches;
    }
    EXPECT_NE(http("/control", R"({"refuze":{}})").find("there is no switch refuze"), std::string::npos);
    EXPECT_NE(http("/control", R"({"pace":{"replies":[9,5]}})").find("the pace takes no such replies"), std::string::npos);
}

// Collects the delayed steps of nine requests, carries them out in order of their times without
// waiting, and checks which kinds of message arrived out of order.
TEST_F(ServersTest, LateAnswersOvertakeWhatTheirPaceAllows)
{
    const struct {
        const char* order;
        bool replies, pushes, chat; // which of them keep their order
    } cases[] = {{"kept", true, true, true}, {"pushes", false, true, true}, {"route", false, false, true}, {"any", false, false, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.order);
        http("/control", R"({"pace":{"replies":[80,3000],"pushes":[20,1000],"seed":1,"order":")"s + c.order + "\"}}");
        Peer area(io, world.ports.area);
        area.shakeHands();
        // Sorted by time; steps with equal times keep the order in which they were planned.
        std::multimap<double, std::function<void()>> due;
        hooks.after = [&](double seconds, std::function<void()> action) { due.emplace(seconds, std::move(action)); };
        area.request(1, "connector.entryHandler.entry", ENTER);
        // The id and the chat text carry the same digit, so one look at either tells the order of
        // sending.
        for (char id = 2; id < 10; ++id)
            area.request(id, "areasrv.chatHandler.send", R"({"token":{"scope":"CHAT_AREA","content":")"s + char('0' + id) + "\"}}");
        EXPECT_TRUE(area.until([&] { return log.ends_with("\"content\":\"9\"}\n"); }));
        // The hook refers to `due`, which ends with this round and must not grow while it is
        // walked through.
        hooks.after = {};
        // The shortest delay in the paces is 20 ms, and the hook counts in seconds.
        EXPECT_GE(due.begin()->first, 0.02);
        for (const auto& [seconds, action] : due)
            if (seconds < 3) action();

        std::string replies, pushes, chat;
        // Nine replies, eight chat lines, and seven pushes of the entry plus eight of chat.
        while (replies.size() < 9 || chat.size() < 8 || pushes.size() < 15) { // an entry pushes at least seven
            const std::string message = area.package(4);
            ASSERT_FALSE(message.empty());
            const size_t said = message.find(R"("content":")");
            if (message[0] == 4)
                replies += message[1];
            else
                pushes += said == message.npos ? 'a' : 'b';
            // The searched text is 11 characters long, so this is the digit right after it.
            if (said != message.npos) chat += message[said + 11];
        }
        EXPECT_EQ(std::ranges::is_sorted(replies), c.replies);
        EXPECT_EQ(std::ranges::is_sorted(pushes), c.pushes);
        EXPECT_EQ(std::ranges::is_sorted(chat), c.chat);
    }
}

// Two chat lines plan two steps, and both are carried out. The player must still get a single
// answer.
TEST_F(ServersTest, AStepThatIsPlannedAgainIsCarriedOutOnce)
{
    std::vector<std::function<void()>> due;
    Peer area(io, world.ports.area);
    area.shakeHands();
    area.ask("connector.entryHandler.entry", ENTER);
    hooks.after = [&](double, std::function<void()> action) { due.push_back(std::move(action)); };
    for (const char* line : {"1", "2"})
        area.request(7, "areasrv.chatHandler.send", R"({"token":{"scope":"CHAT_AREA","content":")"s + line + "\"}}");
    ASSERT_TRUE(area.until([&] { return due.size() == 2; }));
    hooks.after = {};
    for (const auto& action : due) action();
    // Serves as a marker: its reply, with the id 8, shows that the pushes sent before it have been
    // read.
    area.request(8, "areasrv.sysHandler.echo", R"({"token":{}})");
    int answers = 0; // to the player
    for (std::string message; !message.starts_with("\x04\x08"); message = area.package(4)) answers += message.find('@') != message.npos;
    EXPECT_EQ(answers, 1);
}

// Ordered by route, names still share a queue where they tell one story: the battle reports have
// one and the farm another, while gold and coins are apart.
TEST(SwitchesTest, ABattleIsToldInItsOrder)
{
    Switches switches;
    switches.set({{"pace", {{"order", "route"}}}});
    const auto together = [&](const char* one, const char* other) {
        return switches.queue("pushes", one) == switches.queue("pushes", other);
    };
    EXPECT_TRUE(together("onBattleReportSummary", "onBattleReportRound") && together("onFarmMobs", "onFarmRound"));
    EXPECT_FALSE(together("onBattleReportRound", "onFarmRound") || together("onGoldChanged", "onCoinChanged"));
}

TEST_F(ServersTest, PushesCutsAndSendsBytesAtOnce)
{
    Peer area(io, world.ports.area);
    area.shakeHands();
    area.ask("connector.entryHandler.entry", ENTER);
    // The text after the equals sign is worked out for the player who gets the push, so the name
    // arrives in its place.
    http("/control", R"({"push":{"onChat":{"content":"= player.name"}}})");
    std::string chat;
    do {
        // Skips the pushes left over from the entry. The head sought is 6 for a push with its
        // route as text, then the route's length, also 6.
        chat = area.package(4);
    } while (!chat.empty() && !chat.starts_with("\x06\x06onChat"));
    EXPECT_EQ(chat, "\x06\x06onChat{\"content\":\"云舟\"}");
    http("/control", R"({"bytes":"05000000"})");
    // Looks at the raw bytes, since package() would drop a type it was not asked for.
    EXPECT_TRUE(area.until([&] { return area.in.ends_with("\x05\0\0\0"s); }));
    http("/control", R"({"cut":"now"})");
    EXPECT_TRUE(area.until([&] { return area.ended; }));
}

TEST_F(ServersTest, NoiseEndsTheConnectionAndNothingElse)
{
    // In turn: an unknown type with a huge length, a message of a single byte, a request whose
    // JSON breaks off, and a handshake that announces 16777215 bytes.
    for (const auto& noise : {"\xFF\xFF\xFF\xFF"s, "\x04\0\0\x01\x0E"s, "\x04\0\0\x05\0\x01\x01x{"s, "\x01\xFF\xFF\xFF"s}) {
        Peer area(io, world.ports.area);
        area.write(noise);
        EXPECT_TRUE(area.until([&] { return area.ended; }));
    }
    Peer area(io, world.ports.area);
    EXPECT_EQ(area.shakeHands().at("code"), 200);
    // An unknown route, by contrast, is refused with a reply and leaves the connection open.
    EXPECT_EQ(area.ask("pushes/onChat", "{}"), R"({"code":500,"subCode":404})");
}

TEST_F(ServersTest, ListsServersByPages)
{
    const auto last = json::parse(http("/api/query_servers?limit=10&page=3&openid=1"));
    // Three pages of ten with four on the last make 24 servers. A page past the end gives an empty
    // list, not an error.
    EXPECT_EQ(last.at("totPage"), 3);
    EXPECT_EQ(last.at("servers").as_array().size(), 4U);
    EXPECT_EQ(json::parse(http("/api/query_servers?limit=1&page=1&openid=1")).at("servers").at(0).at("playerData").at("level"), "70");
    EXPECT_TRUE(json::parse(http("/api/query_servers?limit=10&page=4")).at("servers").as_array().empty());
}

TEST_F(ServersTest, OffersTheFilesOfThePackage)
{
    // The port in the name keeps test runs at the same time out of each other's folder.
    const auto folder = std::filesystem::path(testing::TempDir()) / ("package" + std::to_string(world.ports.http));
    std::filesystem::create_directories(folder / "assets/datas");
    // The stream is a temporary, so the file is closed and written by the end of the statement.
    std::ofstream(folder / "assets/version") << R"({"binary":"1.2.0","notice":"1.1.0"})";
    std::ofstream(folder / "assets/datas/binary") << "tables";
    world.package = folder;
    const auto document = json::parse(http("/version/1.0.0"));
    // The version comes from the address and the other fields from the file, until the switch
    // below overrides the version.
    EXPECT_EQ(document.at("version"), "1.0.0");
    EXPECT_EQ(document.at("binary"), "1.2.0");
    EXPECT_EQ(http("/update/datas/binary"), "tables");
    EXPECT_EQ(http("/update/patch/../assets/version"), "");
    http("/control", R"({"version":{"version":"2.0.0"}})");
    EXPECT_EQ(json::parse(http("/version/1.0.0")).at("version"), "2.0.0");
    std::filesystem::remove_all(folder);
}

TEST(AccountsTest, StayInTheirFile)
{
    const auto file = std::filesystem::path(testing::TempDir()) / "accounts.json";
    std::filesystem::remove(file);
    {
        World world(REPLIES, "", file);
        world.accounts.state("1", "24")["player"].as_object()["gold"] = 1;
        world.accounts.entered("1", "9");
        world.accounts.save();
        // Saving goes through the .new file, and writes to /dev/full fail for lack of space. Were
        // the link moved into place all the same, is_regular_file would follow it to a device and
        // give false.
        std::filesystem::create_symlink("/dev/full", file.string() + ".new"); // a full disk keeps what was saved last
        world.accounts.save();
        std::filesystem::remove(file.string() + ".new");
        ASSERT_TRUE(std::filesystem::is_regular_file(file));
    }
    World world(REPLIES, "", file);
    EXPECT_EQ(world.accounts.state("1", "24").at("player").at("gold"), 1);
    EXPECT_EQ(world.accounts.lastHost("1"), 9);
    EXPECT_EQ(world.accounts.names("9"), json::array{"初雪"}) << "each game server has its own";
    std::filesystem::remove(file);
    // A folder that is not empty cannot be replaced by renaming a file onto it, so this save has
    // to fail without throwing.
    std::filesystem::create_directories(file / "folder"); // no file can take its place
    EXPECT_NO_THROW(world.accounts.save()) << "a login goes on all the same";
    std::filesystem::remove_all(file);
    std::filesystem::remove(file.string() + ".new");
}
