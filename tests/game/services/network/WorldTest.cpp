// The client against the servers that stand in for the real ones, from the gate server to the last query after entering.
#include "engine/base/Loop.h"
#include "engine/wiring/Wiring.h"
#include "game/app/login/LoginService.h"
#include "game/app/wiring.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/Pomelo.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/resources/TBLZipModel.h"
#include "support/ServersAtNoon.h"
#include "support/turnUntil.h"
#include "tools/model/State.h"
#include "world/server/Servers.h"

#include <boost/asio.hpp>
#include <gtest/gtest.h>

#include <fstream>
#include <random>

using namespace engine;
using namespace game;
using namespace game::network;
using R = GatewayRespSignal;

namespace
{

// Returns one line for each value that differs, with its path: {"x":1,"y":2} against {"x":1,"y":3}
// gives ".y: 2 | 3". It goes deeper only where both sides are maps, so lists that differ are
// printed whole. Equal records give an empty text, which is what the tests compare with.
std::string differences(const Record& a, const Record& b, const std::string& path = "")
{
    if (a == b) return "";
    if (!a.isMap() || !b.isMap()) return text(path, ": ", a.text(), " | ", b.text(), "\n");
    std::string all;
    for (const auto& [key, value] : a.entries()) all += differences(value, b[key], path + "." + key);
    // The loop above has seen the keys of a; here come those that b alone has, set against an
    // empty record.
    for (const auto& [key, value] : b.entries())
        if (!a.has(key)) all += differences({}, value, path + "." + key);
    return all;
}

// Runs the client and the servers in one thread and one process. Nothing moves on either side
// unless the loop turns, so a test must wait with turnUntil() and never block. The servers hold
// references to io and world, which are therefore declared before them.
struct WorldTest : ServersAtNoon, testing::Test, Listener {
    std::string outcome, log; // the results of the login's steps; the log of the servers
    Loop loop;
    boost::asio::io_context io;
    world::World world{REPLIES, PACKAGE, ""};
    world::Servers servers{io, world, {}};
    Injector injector;
    Wiring wiring{injector};

    WorldTest()
    {
        loop.poll.add(this, [this] {
            // Without restart(), an io_context that once ran out of work would return from poll()
            // at once and the servers would fall silent.
            io.restart();
            io.poll();
        });
        // The log is more than a help for failures: listens() and comesAgain() search it to learn
        // how far the servers have come.
        world.log = [this](const std::string& line) { log += line + "\n"; };
        // Static, so it is set afresh here and emptied by the destructor, or the next test would
        // start with this one's account.
        Core::params = {};
        Core::params.formal = false; // no statistics
        Core::params.userid = "1";
        Core::params.hostId = "24";
        Core::forgetPlayer();
        game::wire(wiring);
        injector.get<AlertMsg>();
        std::ifstream tables(PACKAGE "/assets/datas/binary", std::ios::binary);
        // The tables belong to a single instance for the whole process and are read from the
        // package's own file, as the client works with the real ones here.
        resources::TBLZipModel::inst().zip = Zip({std::istreambuf_iterator<char>(tables), {}}, "tables");
        // Notes the player's data only if it has a name, so an answer without a player doesn't
        // count as an entry.
        injector.get<GatewayResponseModel>().add(R::TYPE_INIT_DATA, [this](const Record& body, const Payload&) {
            if (!body["data"]["name"].text().empty()) outcome += "player ";
        });
    }
    ~WorldTest() override { Core::params = {}; }

    // Walks through the login as the callbacks allow: the gate's connection leads to the user's
    // id, and this to the entry into the game. Each step writes a word to outcome, so a failed
    // test shows where it stopped.
    bool enters()
    {
        outcome.clear();
        auto& gateway = injector.get<GatewayService>();
        gateway.connectServer("127.0.0.1", world.ports.gate,
                              {this,
                               [&] {
                                   gateway.pushUserId(Core::params.userid,
                                                      {this,
                                                       [&] {
                                                           gateway.enterGame(Core::params.obj(), {this, [this](bool ok, const Record&) {
                                                                                                      outcome +=
                                                                                                          ok ? "entered " : "refused ";
                                                                                                  }});
                                                       }},
                                                      {this, [this](const Record&) { outcome += "unknown "; }});
                               }},
                              {this, [this] { outcome += "no gate "; }});
        // The player's data and the consent to enter may come in either order, so both words are
        // awaited. After a refusal neither wait is cut short; turnUntil() has to give up.
        return turnUntil(loop, [&] { return outcome.find("player") != std::string::npos && outcome.find("entered") != std::string::npos; });
    }
    std::string& alert() { return injector.get<AlertMsg>().content; }

    // Waits until the client has received everything: askDailyTBays is the last query after entering, and the reply to one more request
    // comes after all else.
    bool listens()
    {
        bool answered = false;
        // The log is emptied by comesAgain() alone. Between two logins this condition is therefore
        // met at once, and the waiting is done by the additional request below.
        const bool asked = turnUntil(loop, [&] { return log.find("askDailyTBays") != log.npos; });
        injector.get<GatewayReqSignal>().send(GatewayReqSignal::TYPE_QUERY_TREASURE_BAY_LIMIT, {},
                                              {this, [&](const Record&) { answered = true; }});
        return asked && turnUntil(loop, [&] { return answered; });
    }
    // Ends the session and enters once more, either by a logout or, without one, by waiting for a
    // connection that is cut from the other side. The difference matters: a logout makes the
    // client forget, a lost connection doesn't.
    bool comesAgain(bool leaves)
    {
        // Emptied here so that an earlier "closed" doesn't count, and again below so that
        // listens() waits for the queries of the new login and not for those of the old.
        log.clear();
        if (leaves) injector.get<game::login::LoginService>().logout();
        const bool gone = turnUntil(loop, [&] { return log.find("closed") != log.npos; });
        log.clear();
        return gone && enters() && listens();
    }
    // As the client would, with the arguments of the route's example.
    void sendExample(const RequestRow& row)
    {
        // The library keeps its examples as Boost's JSON, so they go through text to become a
        // Record.
        const Record example = *Record::parse(boost::json::serialize(world.library.get(row.route).at("example")));
        std::vector<Record> arguments;
        std::istringstream keys(row.token);
        for (std::string key; keys >> key;)
            if (key.find('=') == key.npos) arguments.push_back(key == "*" ? example : example[key]);
        Payload kept; // tells which slot and item the reply is about
        if (row.code == GatewayReqSignal::TYPE_EQUIPMENT_UP || row.code == GatewayReqSignal::TYPE_EQUIPMENT_DOWN) {
            const BagVO* cell = injector.get<BagCells>().getItem(example["itemId"].number());
            // An item found in the bag names its own slot; for one that isn't there the example's
            // slot is taken.
            kept = player::PlayerModel::keepForPlace(example["profession"].integer(), cell ? cell->equipPos : example["pos"].integer(),
                                                     example["itemId"].number());
        }
        injector.get<GatewayReqSignal>().relay(row.code, {arguments, {}, kept});
    }
    // What the client knows of the player, but for the order of the items and of the team, and the times of the login.
    Record known()
    {
        Record all = model::state(injector), items = Record::map();
        // Keyed by the item's id, so that two bags with the same items in another order compare as
        // equal.
        for (const Record& item : all["bag"]["cells"].items()) items.set(item["itemId"].text(), item);
        all.edit("player").remove("logon");
        all.remove("farmTeam"); // the heroes' own positions say the same
        return all.set("bag", items);
    }
    // Compares what the client knows after each request with what a new login tells. One request at a time, as the pushes of another could
    // hide what is missing.
    void comparesAfterEachRequest(const char* account)
    {
        Core::params.userid = account;
        servers.control({{"drop", {{"data/farm", true}, {"data/chat", true}}}});
        ASSERT_TRUE(enters() && listens()) << log;
        // A reference to the account as the servers hold it, which changes with each request. The
        // copy made in the loop is what it can be compared with afterwards.
        const boost::json::object& held = world.accounts.state(account, "24");
        int changes = 0;
        for (const RequestRow& row : REQUESTS) {
            if (row.code == GatewayReqSignal::TYPE_LOCK_ITEM) continue; // BagModel sets the lock itself, which this request alone does not
            SCOPED_TRACE(row.route);
            const boost::json::object before = held;
            const Record told = known();
            sendExample(row);
            ASSERT_TRUE(listens()) << log;
            const Record heard = known();
            // A new login is needed only if the request changed something on either side. A change
            // at the server that the client didn't hear of gets past this line and shows up as a
            // difference below.
            if (held == before && heard == told) continue;
            ++changes;
            // The logout is essential: only a client that has forgotten everything learns its
            // state from the server alone.
            ASSERT_TRUE(comesAgain(true)) << log;
            EXPECT_EQ(differences(heard, known()), "");
        }
        // Without this the test would also pass if the examples were all refused and nothing was
        // ever compared.
        EXPECT_GT(changes, 10);
    }
};

}

TEST_F(WorldTest, LogsInAndAsksForEverything)
{
    std::map<int, Record> got;
    const auto codes = {R::TYPE_INIT_HEROS, R::TYPE_INIT_BAG, R::TYPE_INIT_MAILS, R::TYPE_INIT_GROW_UP, R::TYPE_INIT_TREASURE_BAY_LIMIT};
    // The code is captured by value, as the loop's variable is gone by the time a response
    // arrives; got outlives the loop and is captured by reference.
    for (const auto code : codes)
        injector.get<GatewayResponseModel>().add(code, [&got, code](const Record& data, const Payload&) { got[code] = data; });
    // Four logins with the same client, one for each pairing of the two forms of body with whole
    // and divided sending. Each must also start cleanly after the logout of the one before.
    for (const char* bodies : {"json", "schema"}) {
        for (const int pieces : {0, 7}) {
            SCOPED_TRACE(text(bodies, " in pieces of ", pieces));
            servers.control({{"bodies", bodies}, {"pieces", pieces}});
            // Otherwise the answers of the previous round would satisfy the wait below.
            got.clear();
            ASSERT_TRUE(enters()) << outcome << alert() << log;
            EXPECT_TRUE(turnUntil(loop, [&] { return got.size() == codes.size(); })) << log;
            EXPECT_GT(got[R::TYPE_INIT_HEROS]["heroes"].size(), 0u);
            EXPECT_GT(got[R::TYPE_INIT_HEROS]["heroes"][0]["heroId"].integer(), 0);
            EXPECT_GT(got[R::TYPE_INIT_BAG]["bag"].size(), 0u);
            EXPECT_EQ(alert(), "");
            const auto& player = injector.get<player::PlayerVO>();
            EXPECT_GT(player.power(), player.calcPlayerPower(player.useProf()->profession)) << "the farm team fights too";
            injector.get<game::login::LoginService>().logout();
        }
    }
    EXPECT_GT(injector.get<ServerTimeModel>().svrTime, 0);
}

TEST_F(WorldTest, AGrownPlayerKnowsWhateverANewLoginWouldTell)
{
    comparesAfterEachRequest("1");
}

TEST_F(WorldTest, ABeginnerWhoGainsLevelsKnowsItToo)
{
    comparesAfterEachRequest("2");
}

TEST_F(WorldTest, RequestsNameTheirArgumentsAsTheServerDoes)
{
    for (const RequestRow& row : REQUESTS) {
        // The whole body is passed on here, so there are no names to compare.
        if (row.token == std::string_view("*")) continue;
        std::set<std::string> sent, expected;
        std::istringstream words(row.token);
        // Here the words with an = do count, by the part before it, since the server receives them
        // too: "b=1" gives b. A word without one is kept whole, because substr() takes npos as the
        // end. As sets, the two sides are compared without regard to order.
        for (std::string word; words >> word;) sent.insert(word.substr(0, word.find('=')));
        for (const auto& argument : world.library.get(row.route).at("example").as_object()) expected.insert(argument.key());
        EXPECT_EQ(sent, expected) << row.route;
    }
}

// A lost connection clears nothing, but a reply may be lost with it.
TEST_F(WorldTest, KnowsAsMuchAfterALostConnection)
{
    servers.control({{"drop", {{"data/farm", true}, {"data/chat", true}}}, {"cut", {"half areasrv.playerHandler.equipDown"}}});
    ASSERT_TRUE(enters() && listens()) << log;
    // Taken before the request, to prove further down that its effect did reach the client,
    // although the connection broke.
    const Record before = known();
    injector.get<GatewayReqSignal>().send(GatewayReqSignal::TYPE_EQUIPMENT_DOWN, {11, 2});
    // No logout: the client keeps what it knew and has to catch up from what the new connection
    // tells.
    ASSERT_TRUE(comesAgain(false)) << log;
    const Record again = known();
    EXPECT_FALSE(again == before);
    // Now with a logout, for a state that owes nothing to the past. Whatever the reconnected
    // client had missed would differ from it.
    ASSERT_TRUE(comesAgain(true)) << log;
    EXPECT_EQ(differences(again, known()), "");
}

// The record with some of its values replaced by what nobody expects there.
static Record spoilt(const Record& value, std::mt19937& random)
{
    static const Record odd[] = {nullptr, 0, -1, INT32_MIN, INT32_MAX, INT64_MAX, 1e300, -1e300, "x", true, Record::list(), Record::map()};
    // Each value has a chance of one in twenty, the whole body included, so a push may arrive as a
    // number or a list where a map is expected.
    if (random() % 20 == 0) return odd[random() % std::size(odd)];
    if (!value.isMap() && !value.isList()) return value;
    Record copy = value.isMap() ? Record::map() : Record::list();
    // Each part is treated by the same rule, so the damage can sit at any depth while the rest
    // keeps its shape.
    for (const auto& [key, part] : value.entries()) copy.set(key, spoilt(part, random));
    if (value.isList())
        for (const Record& part : value.items()) copy.add(spoilt(part, random));
    return copy;
}

TEST_F(WorldTest, NoPushDoesHarm)
{
    std::vector<std::pair<std::string, Record>> pushes;
    // Collects genuine bodies to spoil. It listens from before the login, so the pushes that come
    // while entering are collected as well.
    injector.get<Pomelo>().pushed.add(this, [&](const std::string& route, const Record& body) { pushes.emplace_back(route, body); });
    std::string faults;
    // The loop reports here what was thrown during a turn; without a listener such a fault
    // wouldn't fail the test.
    loop.uncaught.add(this, [&](const std::string& message) { faults += message + "\n"; });
    ASSERT_TRUE(enters()) << outcome << alert() << log;
    servers.control({{"push", "all"}});
    ASSERT_TRUE(turnUntil(loop, [&] { return pushes.size() >= PUSHES.size(); }));

    // A fixed seed gives the same pushes and the same damage in each run, so a failure can be
    // repeated.
    std::mt19937 random(7);
    for (int i = 0; i < 1000; ++i) {
        const auto& [route, body] = pushes[random() % pushes.size()];
        // Handed to the service directly and not through Pomelo, so spoilt bodies don't end up
        // among the collected ones.
        injector.get<GatewayService>().onPush(route, spoilt(body, random));
        // Twenty turns of half a second, for work that a push has merely put off. It comes last in
        // the round because a turn may bring real pushes and make the vector grow, after which
        // route and body would no longer be valid.
        if (i % 50 == 0) loop.turn(0.5);
    }
    EXPECT_EQ(faults, "");
}
