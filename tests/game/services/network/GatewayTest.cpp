/*
 * Runs the wired game against a local server and follows requests all the way: relay finds the row
 * in REQUESTS, builds the token and sends it through Pomelo, and the reply goes on to the models,
 * the sender or an alert. Pushes come in through PUSHES. The fixture records which responses and
 * session codes came, and the server what it was asked. Traffic moves while the loop turns, so a
 * typical test logs in, acts, and turns the loop until the effect is there.
 */
#include "engine/base/Log.h"
#include "engine/wiring/Wiring.h"
#include "game/app/login/LoginService.h"
#include "game/app/wiring.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/Pomelo.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameServer.h"
#include "support/turnUntil.h"

#include <gtest/gtest.h>

#include <malloc.h>

using namespace engine;
using namespace game;
using namespace game::network;
using S = GatewayReqSignal;
using R = GatewayRespSignal;

// Weak, so that the program links without a sanitizer; the address is then null.
extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));

namespace
{

size_t allocatedBytes()
{
    // A sanitizer brings its own allocator, whose bytes mallinfo2 does not count, so its figure
    // goes first where there is one.
    return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks;
}

// The whole game as wired, and a server for it.
struct GatewayTest : testing::Test, Listener {
    // Members die in reverse order: the wiring goes before the injector it refers to, and the
    // loop, declared first, goes last.
    Loop loop;
    Injector injector;
    Wiring wiring{injector};
    GameServer server;
    std::string outcome;                   // of the login's steps
    std::string session;                   // the codes of SessionSignal, as letters from 'a' on
    std::multimap<int, std::string> taken; // responses, with their data as JSON
    int ordered = 0;                       // requests sent, less those refused

    GatewayTest()
    {
        // Core keeps its state in statics, so what an earlier test left has to go before the game
        // is wired.
        Core::params = {};
        Core::params.formal = false; // no statistics
        Core::forgetPlayer();
        game::wire(wiring);
        injector.get<AlertMsg>();
        // TYPE_CONNECTION_LOST becomes 'a' and the code two above it 'c', which lets a test
        // compare the whole course of a session as one short string.
        injector.get<SessionSignal>().add(
            this, [this](int code, const Payload&) { session += char('a' + code - SessionSignal::TYPE_CONNECTION_LOST); });
        // A sent request counts 1 and a refusal takes it back, so the sum tells how many still
        // stand.
        gateway().tally.add(this, [this](int, int count) { ordered += count; });
    }
    ~GatewayTest() override { Core::params = {}; }

    GatewayService& gateway() { return injector.get<GatewayService>(); }
    S& requests() { return injector.get<S>(); }
    std::string& alert() { return injector.get<AlertMsg>().content; }

    // The steps that a login takes; each reports how it went.
    void logIn()
    {
        // An old outcome that ends in "entered" would make enter() return before the new login has
        // got anywhere.
        outcome.clear();
        // A step starts in the callback of the one before, so the outcome shows where a login
        // stopped: a full one gives "gate area entered", an account that the gate refuses gives
        // "gate unknown 500", and a failed first connection "no gate".
        gateway().connectServer("127.0.0.1", server.port(),
                                {this,
                                 [this] {
                                     outcome += "gate ";
                                     gateway().pushUserId(
                                         "42",
                                         {this,
                                          [this] {
                                              outcome += "area ";
                                              gateway().enterGame(Core::params.obj(), {this, [this](bool ok, const Record&) {
                                                                                           outcome += ok ? "entered" : "refused";
                                                                                       }});
                                          }},
                                         {this, [this](const Record& reply) { outcome += "unknown " + reply["code"].text(); }});
                                 }},
                                {this, [this] { outcome += "no gate"; }});
    }
    bool enter()
    {
        logIn();
        return turnUntil(loop, [&] { return outcome.ends_with("entered"); });
    }
    void take(R::Code code)
    {
        injector.get<GatewayResponseModel>().add(code, [this, code](const Record& data, const Payload& kept) {
            // What the sender kept follows after a blank, and nothing is added where it kept
            // nothing: a kept name behind the value r reads "r" "name". The multimap holds
            // repeated responses side by side, so that a doubled one is noticed.
            taken.emplace(code, data.json() + (kept.isNothing() && !kept.isObject() ? "" : " " + kept.json()));
        });
    }
    void turns(int count = 20)
    {
        // Turns without waiting, for work that is ready but may need several turns to pass
        // through.
        for (int i = 0; i < count; ++i) loop.turn(0);
    }
    // Sends, and waits until the reply has come.
    void send(S::Code code, std::vector<Record> arguments = {}, Callback<const Record&> answer = {}, Payload kept = {})
    {
        // From here on asked holds just this request and the mark, which is how a test sees that
        // nothing was sent.
        server.asked.clear();
        requests().relay(code, {std::move(arguments), std::move(answer), std::move(kept)});
        // Not every request leads to something a test could wait for. The mark goes out behind it
        // on the same connection and is answered after it, so once the mark is back, the reply to
        // the request has been handled too.
        injector.get<Pomelo>().request("mark", Record::map(), {this, [this](const Record&) { outcome += " mark"; }});
        // Reading the size after the request is early enough, because the answer can come only in
        // a turn.
        const size_t before = outcome.size();
        ASSERT_TRUE(turnUntil(loop, [&] { return outcome.size() > before; }));
    }
};

}

// If the player taps twice, the refusal of the second request would hide the success of the first, or the player would pay twice.
TEST_F(GatewayTest, SendsAnOrderOnceWhileItIsUnanswered)
{
    ASSERT_TRUE(enter());
    // True if the order reached the server, that is, if the mark did not come alone.
    const auto sends = [&](S::Code code, const std::vector<Record>& arguments) {
        send(code, arguments);
        return server.asked != "mark ";
    };
    const std::pair<S::Code, std::vector<Record>> orders[]{{S::TYPE_GET_GIFT_BY_CDKEY, {"XINGDENG"}},
                                                           {S::TYPE_GET_PEN_CODE, {"XINGDENG00000001"}},
                                                           {S::TYPE_ACTIVITY_DETAIL_GOT, {101}},
                                                           {S::TYPE_VIP_BUY_SUPER_PACKAGE, {102}},
                                                           {S::TYPE_GUIDE_REWARD, {103}},
                                                           {S::TYPE_MAIL_GET_ITEM, {101}},
                                                           {S::TYPE_PLAYER_CHANGE_NAME, {"云帆"}},
                                                           {S::TYPE_EQUIPMENT_REFRESH, {6001, "armor"}},
                                                           {S::TYPE_HERO_STAR_UPGRADE, {21}},
                                                           {S::TYPE_HERO_ZHUAN_SHU_QUALITY, {21, 0}},
                                                           {S::TYPE_HERO_WING_QUALITY, {21, 0}},
                                                           {S::TYPE_PLAYER_SKIN_SHENG_XING, {1101}},
                                                           {S::TYPE_EMERALD_DREAM_SAO_DANG, {1, 7}},
                                                           {S::TYPE_SAVIOR_TOWER_SAO_DANG, {}}};
    for (const auto& [code, arguments] : orders) {
        const std::string route = std::ranges::find(REQUESTS, code, &RequestRow::code)->route;
        SCOPED_TRACE(route);
        // Without an entry here the server gives an answer of its own; the empty text further down
        // makes it keep silent.
        server.replies.erase(route);
        EXPECT_TRUE(sends(code, arguments));
        EXPECT_TRUE(sends(code, arguments)) << "the first is answered";
        server.replies[route] = "";
        EXPECT_TRUE(sends(code, arguments));
        EXPECT_FALSE(sends(code, arguments));
        if (std::vector<Record> others = arguments; !others.empty()) {
            // The arguments are part of what makes an order the same: with 101 unanswered, 8 still
            // goes out.
            others.back() = 8;
            EXPECT_TRUE(sends(code, others)) << "another one";
        }
        // The hold on an unanswered order ends between 4 and 5.1: the same order is still held
        // back after this turn and let out after the next.
        loop.turn(4);
        EXPECT_FALSE(sends(code, arguments));
        loop.turn(1.1);
        EXPECT_TRUE(sends(code, arguments)) << "the answer is lost";
        EXPECT_FALSE(sends(code, arguments)) << "the second try awaits its own";
    }
    for (const RequestRow& row : REQUESTS) { // of anything else, each tap counts
        if (std::ranges::count(orders, row.code, [](const auto& order) { return order.first; })) continue;
        server.replies[row.route] = "";
        // The value does not matter here, but the number of arguments must fit the row or relay
        // throws.
        const std::vector<Record> arguments(row.argumentCount(), 1);
        EXPECT_TRUE(sends(row.code, arguments) && sends(row.code, arguments)) << row.route;
    }
    // The route is still silent, so this leaves an order open on a connection that is about to go.
    EXPECT_TRUE(sends(orders[0].first, orders[0].second));
    server.cut();
    ASSERT_TRUE(turnUntil(loop, [&] { return !alert().empty(); }));
    ASSERT_TRUE(enter());
    EXPECT_TRUE(sends(orders[0].first, orders[0].second)) << "the reply was lost with the connection";

    server.replies["areasrv.itemHandler.useItem"] = "";
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(sends(S::TYPE_USE_ITEM, {800001, 1})) << "every tap uses one more";
}

TEST_F(GatewayTest, ALateReplyToTheFirstTryOfAnOrderLetsNoThirdOut)
{
    ASSERT_TRUE(enter());
    server.replies["areasrv.activityHandler.getRewardActivity"] = "";
    send(S::TYPE_VIP_BUY_SUPER_PACKAGE, {102});
    // The id of a request is the third byte of its package, and a Pomelo id below 128 fills just
    // one byte.
    const char first = server.packages[server.packages.size() - 2][2]; // the last package is the mark
    // Past the time an order is held, so the second try goes out while the first is still without
    // a reply.
    loop.turn(5.1);
    send(S::TYPE_VIP_BUY_SUPER_PACKAGE, {102});
    // A data package (4) with a response message (flag 4) under the id of the first try. It must
    // not release the hold that now belongs to the second.
    server.send(4, text('\x04', first, R"({"code":500})"));
    // The echo is only a round trip: when its mark is back, the late reply has been read.
    send(S::TYPE_C2S_ECHO);
    send(S::TYPE_VIP_BUY_SUPER_PACKAGE, {102});
    EXPECT_EQ(server.asked, "mark ") << "the second is still unanswered";
}

TEST_F(GatewayTest, HopsFromTheGateToTheAreaServer)
{
    ASSERT_TRUE(enter());
    EXPECT_EQ(outcome, "gate area entered");
    // The gate only names the address of the area server, so the login needs two connections with
    // one question on each.
    EXPECT_EQ(server.asked, "gate.gateHandler.queryEntry connector.entryHandler.entry ");
    std::string kinds;
    // The first byte of a package is its kind. One run of 124 for each connection means handshake,
    // acknowledgement, then data.
    for (const std::string& package : server.packages) kinds += char('0' + package[0]);
    EXPECT_EQ(kinds, "124124") << "nothing is asked before the handshake has been acknowledged";
    EXPECT_EQ(server.bodies[0].json(), R"({"uid":"42"})");
    EXPECT_EQ(server.bodies[1]["token"]["hostid"].text(), "1");
    EXPECT_EQ(server.accepted, 2);
    // The server learns of the closed gate connection only in later turns.
    turns();
    EXPECT_EQ(server.connections(), 1u);
    EXPECT_EQ(session, "") << "the hop is no lost connection";
    EXPECT_EQ(alert(), "");
}

TEST_F(GatewayTest, SaysWhyALoginFails)
{
    const auto fails = [&](const std::string& how) {
        logIn();
        EXPECT_TRUE(turnUntil(loop, [&] { return outcome == how; })) << outcome;
    };
    // Code 200 alone is not enough: without a host, or with port 0, there is nowhere to hop to,
    // and the login ends in the same branch as a refusal.
    for (const char* reply : {R"({"code":500})", R"({"code":404})", R"({"code":200})", R"({"code":200,"host":"x","port":0})"}) {
        server.replies["gate.gateHandler.queryEntry"] = reply;
        fails("gate unknown " + (*Record::parse(reply))["code"].text());
    }
    // The loop above left a bad reply behind, so the gate must name a real address again before
    // the area server can refuse.
    server.replies["gate.gateHandler.queryEntry"] = text(R"({"code":200,"host":"127.0.0.1","port":)", server.port(), "}");
    server.replies["connector.entryHandler.entry"] = R"({"code":500})";
    fails("gate area refused");
    EXPECT_EQ(alert(), "") << "the login screen tells the player";
    // A handshake that is turned down fails the connection itself, so neither of the later steps
    // is reached.
    server.handshake = R"({"code":501})";
    fails("no gate");
    EXPECT_NE(alert().find("与服务器断开连接"), std::string::npos);
}

TEST_F(GatewayTest, BringsEachPushOnceHoweverManyLogins)
{
    std::map<int, size_t> expected;
    std::string body = "{";
    for (const PushRow& row : PUSHES) {
        // Several routes may lead to one response, so the count is kept by response: 95 rows make
        // 80 of them. A row without a response is pushed below but not expected anywhere.
        if (row.response) ++expected[row.response];
        // The body carries the key of every row that picks a value, so one body serves all pushes.
        if (row.value) body += text('"', row.value, "\":\"its value\",");
    }
    body.back() = '}';
    for (const auto& [code, count] : expected) take(R::Code(code));
    // Listeners that a second login added again would show here as a second copy of a push.
    ASSERT_TRUE(enter() && enter());
    for (const PushRow& row : PUSHES) server.push(row.route, body);
    server.push("unknown", "{}");
    // Pushes arrive in order, so when this second one is there, all the earlier ones have come.
    // The unknown route before it must not stop the line.
    server.push("onHonorChanged", "{}");
    ASSERT_TRUE(turnUntil(loop, [&] { return taken.count(R::TYPE_HONOR_CHANGED) == 2; }));
    ++expected[R::TYPE_HONOR_CHANGED];
    EXPECT_EQ(PUSHES.size(), 95u);
    EXPECT_EQ(expected.size(), 80u);
    for (const auto& [code, count] : expected) EXPECT_EQ(taken.count(code), count) << code;
    std::set<int> values; // for these the models get one value of the body
    for (const auto& [code, data] : taken)
        if (data == "\"its value\"") values.insert(code);
    EXPECT_EQ(values,
              (std::set<int>{R::TYPE_INIT_BAG, R::TYPE_SKILL_POINT_CHANGED, R::TYPE_PEAK_EXP_CHANGED, R::TYPE_READ_MAIL, R::TYPE_GET_MAIL,
                             R::TYPE_NEW_MAIL, R::TYPE_OFFLINE_ALL_REWARD, R::TYPE_OFFLINE_CURRENCY_REWARD, R::TYPE_KILL_NUMS_CHANGED}));
    // Where the row names no value, the models get the whole body.
    EXPECT_EQ(taken.find(R::TYPE_COIN_CHANGED)->second, Record::parse(body)->json());
}

// Tells whether a request with this code is accepted at compile time: as a template argument the
// constructor must be a constant expression, and if it is not, the requirement is false instead of
// the build failing. The parameter R hides the alias R here.
template<class R, S::Code CODE>
constexpr bool COMPILES = requires
{
    typename std::integral_constant<int, R(CODE).code>;
};
static_assert(COMPILES<Request<1>, S::TYPE_CHANGE_MAP> && COMPILES<AnsweredRequest<1>, S::TYPE_CHANGE_MAP>);
// TYPE_CHANGE_MAP takes exactly one argument, so none and two are turned down.
static_assert(!COMPILES<Request<0>, S::TYPE_CHANGE_MAP> && !COMPILES<Request<2>, S::TYPE_CHANGE_MAP>);
// The count fits here, yet the code is not accepted where an answer is expected.
static_assert(COMPILES<Request<1>, S::TYPE_CHAT_INFO> && !COMPILES<AnsweredRequest<1>, S::TYPE_CHAT_INFO>);
static_assert(!COMPILES<Request<0>, S::TYPE_CLOSE_SOCKET>);

TEST_F(GatewayTest, SendsEachCodeOnItsRoute)
{
    ASSERT_TRUE(enter());
    std::string expected;
    server.asked.clear();
    server.bodies.clear();
    CapturedLog log;
    // Goes through all numbers between both codes, including those without a row. These must send
    // nothing, or asked would differ from expected.
    for (int code = S::TYPE_CLOSE_SOCKET; code <= S::TYPE_HERO_EQUIP_DOWN_RUNE; ++code) {
        const auto row = std::ranges::find(REQUESTS, code, &RequestRow::code);
        std::vector<Record> arguments;
        if (row != REQUESTS.end()) {
            expected += row->route + std::string(" ");
            // The token of a row is a list of words. One with = needs nothing from the sender, any
            // other takes an argument, so the arguments are made from the words without it.
            std::string word;
            for (std::istringstream words(row->token); words >> word;)
                if (word.find('=') == std::string::npos) arguments.push_back(text(word, code)); // tells requests of one route apart
        }
        requests().relay(S::Code(code), {arguments, {}, {}});
    }
    EXPECT_EQ(REQUESTS.size(), 99u);
    EXPECT_TRUE(turnUntil(loop, [&] { return server.bodies.size() == REQUESTS.size(); }));
    EXPECT_EQ(server.asked, expected);
    // Too few or too many arguments are a mistake in the calling code, so relay throws instead of
    // sending.
    EXPECT_THROW(requests().relay(S::TYPE_CHANGE_MAP, {}), std::logic_error);
    EXPECT_THROW(requests().relay(S::TYPE_CHANGE_MAP, {{1, 2}, {}, {}}), std::logic_error);
}

TEST_F(GatewayTest, BuildsTheTokenFromTheArguments)
{
    ASSERT_TRUE(enter());
    const auto token = [&](S::Code code, std::vector<Record> arguments) {
        server.bodies.clear();
        send(code, std::move(arguments));
        // The body of the mark comes second, so the first one belongs to the request under test.
        return server.bodies.at(0).json();
    };
    EXPECT_EQ(token(S::TYPE_CHANGE_MAP, {7}), R"({"token":{"mapId":7}})");
    EXPECT_EQ(token(S::TYPE_QUICK_FARM, {}), R"({"token":{}})");
    // The one argument fills growUpId, while autoBuy comes from the row.
    EXPECT_EQ(token(S::TYPE_REPUTATION_RISE, {5}), R"({"token":{"growUpId":5,"autoBuy":0}})");
    // The signs = and * in what a player writes are plain text and must not be read as part of the
    // row's pattern.
    EXPECT_EQ(token(S::TYPE_CHAT_INFO, {"你好=*"}), R"({"token":{"scope":"CHAT_AREA","content":"你好=*"}})");
    EXPECT_EQ(token(S::TYPE_PLAYER_CHANGE_HEROS, {Record::list({1, 0, 2, 0})}), R"({"token":{"heroIdList":[1,0,2,0]}})");
    // Here the map is the token itself and gets no key of its own.
    EXPECT_EQ(token(S::TYPE_EMERALD_DREAM_GO_BATTLE, {Record::map({{"any", 1}})}), R"({"token":{"any":1}})");
}

TEST_F(GatewayTest, LeadsOnByTheKindOfReply)
{
    ASSERT_TRUE(enter());
    struct Case {
        S::Code code;
        std::vector<Record> arguments;
        R::Code response;
        const char *on200, *on500, *onOther; // the expected response, then what was kept for it; null: no response
    };
    // Three kinds of reply matter: 200, the refusal 500, and another code, which is not counted as
    // a refusal.
    const char* const ok = R"({"code":200,"rankListData":"r"})";
    const char* const no = R"({"code":500,"subCode":3})";
    const char* const odd = R"({"code":7})";
    // The first two rows expect no response at all and share one code just to have something to
    // listen to. TYPE_REQUEST_RANKING_LIST passes on one value of the reply,
    // TYPE_PLAYER_CHANGE_PROFESSION adds prof to it, and TYPE_EMERALD_DREAM_SAO_DANG hands over
    // its two arguments as the kept part, even after a refusal.
    const Case cases[] = {
        {S::TYPE_SUMMON_HERO, {1}, R::TYPE_SUMMON_HERO, nullptr, nullptr, nullptr},
        {S::TYPE_BUY_INSTANCE_TICKETS, {"InsFaithTemple"}, R::TYPE_SUMMON_HERO, nullptr, nullptr, nullptr},
        {S::TYPE_USE_ITEM, {1, 2}, R::TYPE_USE_ITEM_RETURN, ok, nullptr, nullptr},
        {S::TYPE_REQUEST_PLAYER_PROFESSION, {1}, R::TYPE_PLAYER_PROFESSION, "null", nullptr, "null"},
        {S::TYPE_CHANGE_MAP, {1}, R::TYPE_CHANGE_MAP_RETURN, ok, no, odd},
        {S::TYPE_REQUEST_RANKING_LIST, {"name", 1, 5}, R::TYPE_RANKING_REQUEST_RETURN, "\"r\" \"name\"", nullptr, nullptr},
        {S::TYPE_PLAYER_CHANGE_PROFESSION,
         {12},
         R::TYPE_CHANGE_PROFESSION_RETURN,
         R"({"code":200,"rankListData":"r","prof":12})",
         nullptr,
         R"({"code":7,"prof":12})"},
        {S::TYPE_PLAYER_CHANGE_NAME, {"新名"}, R::TYPE_CHANGE_NAME_RETURN, R"({"code":200,"rankListData":"r"} "新名")", nullptr, nullptr},
        {S::TYPE_EMERALD_DREAM_SAO_DANG,
         {1, 2},
         R::TYPE_EMERALD_DREAM_SWEEP_RETURN,
         R"({"code":200,"rankListData":"r"} {"fightMode":1,"fightLevel":2})",
         R"({"code":500,"subCode":3} {"fightMode":1,"fightLevel":2})",
         R"({"code":7} {"fightMode":1,"fightLevel":2})"},
    };
    CapturedLog log;
    // Lets lines below INFO through, as the refusals are looked up in the log further down.
    Log::setLowest(Log::DEBUG);
    for (const Case& c : cases) {
        take(c.response);
        const std::string route = std::ranges::find(REQUESTS, c.code, &RequestRow::code)->route;
        for (const auto& [reply, expected] : {std::pair(ok, c.on200), {no, c.on500}, {odd, c.onOther}}) {
            server.replies[route] = reply;
            taken.clear();
            ordered = 0;
            send(c.code, c.arguments);
            EXPECT_EQ(taken.size(), expected ? 1u : 0u) << route << reply;
            EXPECT_EQ(taken.empty() ? "" : taken.begin()->second, expected ? expected : "") << route;
            // Sending counts 1, and code 500 takes it back to 0, while code 7 leaves it standing.
            EXPECT_EQ(ordered, reply == no ? 0 : 1) << route << ": the next price follows from it";
        }
        EXPECT_TRUE(log.has(route + " refused, subCode 3"));
    }
    Log::setLowest(Log::INFO);
}

TEST_F(GatewayTest, TellsOfARefusalOnlyWhoCanDealWithIt)
{
    ASSERT_TRUE(enter());
    int told = 0; // models and the sender
    // Listens to the whole signal, so a response under any code counts.
    injector.get<R>().add(this, [&] { ++told; });
    const auto tells = [&](S::Code code) {
        const RequestRow& row = *std::ranges::find(REQUESTS, code, &RequestRow::code);
        server.replies[row.route] = R"({"code":500})";
        told = 0;
        // The sender's own callback counts as well, so a silent refusal means that neither way was
        // used.
        send(code, std::vector<Record>(row.argumentCount(), 1), {this, [&](const Record&) { ++told; }});
        return told > 0;
    };
    for (const auto done : {S::TYPE_EQUIPMENT_UP,
                            S::TYPE_EQUIPMENT_DOWN,
                            S::TYPE_PLAYER_SKIN_USE_SKIN,
                            S::TYPE_PLAYER_SKIN_SHENG_XING,
                            S::TYPE_PLAYER_SKILL_UPGRADE,
                            S::TYPE_PLAYER_SKIN_UPGRADE_QUALITY,
                            S::TYPE_HERO_SKILL_UPGRADE,
                            S::TYPE_HERO_ZHUAN_SHU_UPGRADE,
                            S::TYPE_HERO_WING_UPGRADE,
                            S::TYPE_HERO_WING_WEAR,
                            S::TYPE_HERO_ZHUAN_SHU_QUALITY,
                            S::TYPE_HERO_WING_QUALITY,
                            S::TYPE_HERO_EQUIP_UP_RUNE,
                            S::TYPE_HERO_EQUIP_DOWN_RUNE,
                            S::TYPE_DECOMPOSE_ITEM,
                            S::TYPE_USE_ITEM,
                            S::TYPE_COMPOSE,
                            S::TYPE_ITEM_EXCHANGE,
                            S::TYPE_QUICK_FARM,
                            S::TYPE_GET_GIFT,
                            S::TYPE_PLAYER_CHANGE_NAME,
                            S::TYPE_PLAYER_CHANGE_HEROS})
        EXPECT_FALSE(tells(done)) << done << ": it would show as done";
    // For a fight, one of the two ways is enough.
    for (const auto fight : {S::TYPE_FAITH_START, S::TYPE_EMERALD_DREAM_GO_BATTLE, S::TYPE_CHALLENGE_DEMON, S::TYPE_SAVIOR_TOWER_BATTLE,
                             S::TYPE_ARENA_CREATE_INSTANCE_1V1, S::TYPE_ARENA_CREATE_INSTANCE_5V5, S::TYPE_ARENA_CREATE_INSTANCE_15V15})
        EXPECT_TRUE(tells(fight)) << fight << ": the stage would stay covered";
}

TEST_F(GatewayTest, AnswersTheSenderAndKeepsWhatItGave)
{
    ASSERT_TRUE(enter());
    server.replies["areasrv.playerHandler.equipUp"] = R"({"code":200})";
    server.replies["areasrv.shopHandler.buyBagCell"] = R"({"code":500})";
    auto cell = std::make_unique<BagVO>();
    BagVO* kept = nullptr;
    injector.get<GatewayResponseModel>().add(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN,
                                             [&](const Record&, const Payload& k) { kept = k.as<BagVO>(); });
    // Sent without waiting; the echo after it brings the reply in.
    requests().send(S::TYPE_EQUIPMENT_UP, {11, 900}, {}, cell.get());
    send(S::TYPE_C2S_ECHO);
    EXPECT_EQ(kept, cell.get());
    requests().send(S::TYPE_EQUIPMENT_UP, {11, 900}, {}, cell.get());
    // The reply is still on its way when the object dies, so it must not lead to the old address.
    cell.reset(); // gone before the reply
    send(S::TYPE_EQUIPMENT_UP, std::vector<Record>{11, 900});
    EXPECT_EQ(kept, nullptr);

    int code = 0;
    auto screen = std::make_unique<Listener>();
    // The callback hears of a refusal too: it gets the reply with its code 500.
    send(S::TYPE_BUY_BAG_CELL, std::vector<Record>(),
         Callback<const Record&>(screen.get(), [&](const Record& r) { code = r["code"].integer(); }));
    EXPECT_EQ(code, 500);
    requests().send(S::TYPE_BUY_BAG_CELL, {}, {screen.get(), [&](const Record&) { code = -1; }});
    // The callback is bound to its listener, so with that gone the reply must not run the lambda,
    // and code stays 500 instead of -1.
    screen.reset();
    send(S::TYPE_C2S_ECHO);
    EXPECT_EQ(code, 500);
}

// If the player changes his mind quickly, a late reply to the first choice must not undo the second.
TEST_F(GatewayTest, AnOlderReplyReplacesNothing)
{
    ASSERT_TRUE(enter());
    const struct {
        S::Code code;
        R::Code response;
        std::vector<Record> first, second;
        const char* heard = "new "; // if the second is answered first; a lineup is for attack (1) or defence (0)
        int result = 200;           // the code of the reply to the second
        S::Code other = S::Code(0); // the second request's code; 0: the same as the first's
    } cases[]{
        {S::TYPE_PLAYER_CHANGE_PROFESSION, R::TYPE_CHANGE_PROFESSION_RETURN, {12}, {13}},
        {S::TYPE_PLAYER_CHANGE_HEROS, R::TYPE_CHANGE_FARM_HEROS, {Record::list({1})}, {Record::list({2})}},
        {S::TYPE_PLAYER_CHANGE_HEROS, R::TYPE_CHANGE_FARM_HEROS, {Record::list({1})}, {Record::list({2})}, "old ", 500},
        {S::TYPE_PLAYER_CHANGE_NAME, R::TYPE_CHANGE_NAME_RETURN, {"云帆"}, {"远山"}},
        {S::TYPE_PLAYER_CHANGE_NAME, R::TYPE_CHANGE_NAME_RETURN, {"云帆"}, {13}, "new old ", 200, S::TYPE_PLAYER_CHANGE_PROFESSION},
        {S::TYPE_ARENA_SET_LINEUP_1V1, R::TYPE_ARENA_SET_LINEUP_1V1_RETURN, {11, 1, 1}, {11, 2, 1}, "new 1"},
        {S::TYPE_ARENA_SET_LINEUP_1V1, R::TYPE_ARENA_SET_LINEUP_1V1_RETURN, {11, 1, 1}, {11, 2, 0}, "new 0old 1"},
        {S::TYPE_ARENA_SET_LINEUP_5V5, R::TYPE_ARENA_SET_LINEUP_5V5_RETURN, {Record::list(), 1}, {Record::list(), 1}, "new 1"},
        {S::TYPE_ARENA_SET_LINEUP_5V5, R::TYPE_ARENA_SET_LINEUP_5V5_RETURN, {Record::list(), 0}, {Record::list(), 1}, "new 1old 0"},
        {S::TYPE_ARENA_SET_LINEUP_15V15, R::TYPE_ARENA_SET_LINEUP_15V15_RETURN, {Record::list(), 1}, {Record::list(), 1}, "new 1"},
        {S::TYPE_ARENA_SET_LINEUP_15V15, R::TYPE_ARENA_SET_LINEUP_15V15_RETURN, {Record::list(), 0}, {Record::list(), 1}, "new 1old 0"},
    };
    std::string heard;
    std::set<int> listening;
    for (const auto& c : cases) {
        // Writes which reply was heard and, for a lineup, whether it is for attack, such as "new
        // 1".
        const auto hear = [&](const Record& reply, const Payload&) { heard += reply["order"].text() + reply["isAtk"].text(); };
        // Several cases share a response; a second listener for it would write every reply twice.
        if (listening.insert(c.response).second) injector.get<GatewayResponseModel>().add(c.response, hear);
        const std::string route = std::ranges::find(REQUESTS, c.code, &RequestRow::code)->route;
        // The server keeps silent, so that both requests are open and the test can answer them
        // itself in the wrong order.
        server.replies[route] = "";
        std::string ids;
        for (const auto& [code, arguments] : {std::pair(c.code, c.first), {c.other ? c.other : c.code, c.second}}) {
            send(code, arguments);
            ids += server.packages[server.packages.size() - 2][2]; // the last package is the mark
        }
        // The second choice is answered first. With 200 it makes the late reply to the first void;
        // with 500 nothing has replaced the first, so "old " must still be heard. Requests of
        // another kind, or for the other lineup, do not touch each other, as in "new 0old 1".
        server.send(4, text('\x04', ids[1], R"({"code":)", c.result, R"(,"order":"new "})"));
        server.send(4, text('\x04', ids[0], R"({"code":200,"order":"old "})"));
        // The two replies are only on their way yet; the echo below brings them in.
        heard.clear();
        send(S::TYPE_C2S_ECHO);
        EXPECT_EQ(heard, c.heard) << route;
    }
}

TEST_F(GatewayTest, TellsGainedItemsWhereThereAreSome)
{
    ASSERT_TRUE(enter());
    take(R::TYPE_GET_ITEM);
    take(R::TYPE_ITEM_COMPOSE_RETURN);
    // References into the server's table, so a later assignment changes the next reply.
    std::string& compose = server.replies["areasrv.itemHandler.composeItem"];
    std::string& decompose = server.replies["areasrv.itemHandler.departItem"];
    compose = decompose = R"({"code":200,"getItems":[{"name":"a"}]})";
    // Decomposing tells of its items only if the sender kept true for it, while composing does so
    // without being told, provided the list has entries.
    send(S::TYPE_DECOMPOSE_ITEM, std::vector<Record>{Record::list()});
    EXPECT_EQ(taken.size(), 0u);
    send(S::TYPE_DECOMPOSE_ITEM, std::vector<Record>{Record::list()}, Callback<const Record&>(), Payload(true));
    EXPECT_EQ(taken.count(R::TYPE_GET_ITEM), 1u);
    send(S::TYPE_COMPOSE, std::vector<Record>{1, 2});
    EXPECT_EQ(taken.count(R::TYPE_GET_ITEM), 2u);
    compose = R"({"code":200,"getItems":[]})";
    // An empty list brings no word of gained items, but the result of composing is still passed
    // on, which makes two of them.
    send(S::TYPE_COMPOSE, std::vector<Record>{1, 2});
    EXPECT_EQ(taken.count(R::TYPE_GET_ITEM), 2u);
    EXPECT_EQ(taken.count(R::TYPE_ITEM_COMPOSE_RETURN), 2u);
}

TEST_F(GatewayTest, AsksForThePlayersThingsOneByOne)
{
    ASSERT_TRUE(enter());
    take(R::TYPE_INIT_FARM_HERO);
    server.asked.clear();
    // One refused question in the middle shows that the line goes on behind it.
    server.replies["areasrv.infoHandler.askMails"] = R"({"code":500,"subCode":1504})";
    server.replies["areasrv.infoHandler.askFarmHeroes"] = R"({"code":200,"farmHeroes":[1,2]})";
    // Puts a dot into the session string, to show where the player comes among the codes.
    injector.get<GatewayResponseModel>().add(R::TYPE_PLAYER_USE_PROFESSION, [this](const Record&, const Payload&) { session += "."; });
    Core::firstEnterGame = true;
    injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION);
    // 'l' comes for each of the 14 questions and once more at the end, hence 15.
    EXPECT_TRUE(turnUntil(loop, [&] { return std::ranges::count(session, 'l') == 15; }));
    std::string expected;
    for (const char* name :
         {"askHeroes", "askFarmHeroes", "askPlayerSkins", "askBag", "askInstanceInfos", "askMails", "askActivityGroups", "askActivities",
          "askGifts", "askGrowUps", "askDailyUses", "askDailyExchanges", "askInvestments", "askDailyTBays"})
        expected += text("areasrv.infoHandler.", name, " ");
    EXPECT_EQ(server.asked, expected);
    EXPECT_NE(alert().find("查询邮箱失败,错误码:1504"), std::string::npos);
    // The models get the list itself, taken out of the reply.
    EXPECT_EQ(taken.find(R::TYPE_INIT_FARM_HERO)->second, "[1,2]");
    EXPECT_EQ(session, ".dlelllflllllllgllll") << "the player, started, heroes, bag, daily uses, each question and the end";
    EXPECT_TRUE(Core::farmHerosInited && Core::startGuide);
    // The welcome is delayed, and 2.1 is enough to pass the delay.
    loop.turn(2.1);
    EXPECT_EQ(session.back(), 'h') << "welcome";

    Core::firstEnterGame = true;
    injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION);
    // The logout falls into that delay, so the pending welcome must be dropped.
    injector.get<game::login::LoginService>().logout();
    loop.turn(2.1);
    EXPECT_EQ(session.back(), 'c') << "nobody is there to be welcomed after a logout";
}

// A server sends no push for an empty list, so after a lost connection the reply to the query says that nothing is left.
TEST_F(GatewayTest, ForgetsTheListsThatDoNotComeAgain)
{
    for (const auto list : {R::TYPE_TASK_INIT, R::TYPE_INIT_MAILS, R::TYPE_ACTIVITY_GROUP_INIT, R::TYPE_GIFT_INIT, R::TYPE_INIT_DAILY_USES,
                            R::TYPE_INIT_DAILY_EXCHANGES})
        take(list);
    // The first round has nothing to forget and expects no response. The second follows a lost
    // connection, and then each of the six lists is sent on once.
    for (const size_t lists : {0, 6}) {
        ASSERT_TRUE(enter());
        server.asked.clear();
        injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION);
        // The questions go out one after the other, so when the last is asked, the replies to the
        // earlier ones have been handled.
        ASSERT_TRUE(turnUntil(loop, [&] { return server.asked.find("askDailyTBays") != std::string::npos; }));
        EXPECT_EQ(taken.size(), lists);
        // Cleared so that the wait below sees only the code of the cut.
        session.clear();
        server.cut();
        ASSERT_TRUE(turnUntil(loop, [&] { return session == "a"; }));
    }
    for (const auto& [list, data] : taken) EXPECT_EQ(taken.count(list), 1u) << list;
}

// Then nobody knows whether the player still has what was there before the connection was lost.
TEST_F(GatewayTest, TellsWhichQueryIsRefusedAndForgetsNothing)
{
    for (const auto list : {R::TYPE_INIT_FARM_HERO, R::TYPE_INIT_MAILS, R::TYPE_ACTIVITY_GROUP_INIT, R::TYPE_GIFT_INIT,
                            R::TYPE_INIT_DAILY_USES, R::TYPE_INIT_DAILY_EXCHANGES})
        take(list);
    // A first login and its loss set the stage: if the queries succeeded after that, the lists
    // would be emptied.
    ASSERT_TRUE(enter());
    server.cut();
    ASSERT_TRUE(turnUntil(loop, [&] { return session == "a"; }));
    ASSERT_TRUE(enter());
    const std::pair<std::string, const char*> queries[]{{"askHeroes", "佣兵"},
                                                        {"askFarmHeroes", "出战佣兵"},
                                                        {"askPlayerSkins", "城主皮肤数据"},
                                                        {"askBag", "背包"},
                                                        {"askInstanceInfos", "副本信息"},
                                                        {"askMails", "邮箱"},
                                                        {"askActivityGroups", "活动组"},
                                                        {"askActivities", "活动列表"},
                                                        {"askGifts", "福利礼包"},
                                                        {"askGrowUps", "成长线"},
                                                        {"askDailyUses", "每日限定使用"},
                                                        {"askDailyExchanges", "每日兑换"},
                                                        {"askInvestments", "投资理财列表"},
                                                        {"askDailyTBays", "藏宝海湾限定"}};
    // The name of the query serves as its subCode, so an alert can be matched to the question it
    // belongs to.
    for (const auto& [query, what] : queries)
        server.replies["areasrv.infoHandler." + query] = text(R"({"code":500,"subCode":")", query, "\"}");
    std::string told;
    // A new alert replaces the content of the last one, so the texts are gathered as they are
    // shown.
    injector.get<AlertMsgSignal>().add(this, [&](int, const Payload&) { told += alert(); });
    session.clear();
    injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION);
    EXPECT_TRUE(turnUntil(loop, [&] { return std::ranges::count(session, 'l') == 15; }));
    for (const auto& [query, what] : queries) EXPECT_NE(told.find(text(">查询", what, "失败,错误码:", query)), std::string::npos) << told;
    EXPECT_EQ(session, "dlelllflllllllgllll") << "the farm and the red dots start all the same";
    EXPECT_TRUE(taken.empty());
}

TEST_F(GatewayTest, ASecondEntryEndsTheQueriesOfTheFirst)
{
    ASSERT_TRUE(enter());
    server.asked.clear();
    // Both entries start before a reply can come. The second takes over, and the first must not go
    // on to its next question.
    for (int entry = 0; entry < 2; ++entry) injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION);
    ASSERT_TRUE(turnUntil(loop, [&] { return server.asked.find("askDailyTBays") != std::string::npos; }));
    // askMails stands in the middle of the line, so finding it once shows that just one line went
    // on.
    EXPECT_EQ(server.asked.find("askMails"), server.asked.rfind("askMails")) << server.asked;
}

TEST_F(GatewayTest, AsksWhetherToLogInAgain)
{
    ASSERT_TRUE(enter());
    server.cut();
    ASSERT_TRUE(turnUntil(loop, [&] { return session == "a"; }));
    EXPECT_NE(alert().find("与服务器断开连接,是否重试?"), std::string::npos);
    injector.get<AlertMsg>().showing = true; // as its dialog says
    requests().send(S::TYPE_QUICK_FARM);
    loop.turn(0.1);
    EXPECT_EQ(session, "a") << "the question is open already";
    injector.get<AlertMsg>().showing = false;
    injector.get<AlertMsg>().cbCancel(false);
    EXPECT_EQ(session, "a") << "declined";
    // Emptied, as the text of the declined question would hide whether a new one is asked.
    alert().clear();
    // An echo raises no question when there is no connection, unlike the order below.
    requests().send(S::TYPE_C2S_ECHO);
    loop.turn(0.1);
    EXPECT_EQ(alert(), "");
    // What cannot be sent must not count either, or the next price would be reckoned from it.
    ordered = 0;
    requests().send(S::TYPE_QUICK_FARM);
    loop.turn(0.1);
    EXPECT_NE(alert().find("是否重试?"), std::string::npos) << "the player wants something that needs the connection";
    EXPECT_EQ(ordered, 0);
    // Set back to a known start, so that the yes adds just one letter, 'b'.
    session = "a";
    injector.get<AlertMsg>().cbOK(false);
    EXPECT_EQ(session, "ab");
    Core::firstEnterGame = true; // of an entry that was cut short
    ASSERT_TRUE(enter());
    EXPECT_TRUE(Core::firstEnterGame) << "the welcome is still to come";
}

TEST_F(GatewayTest, AsksWhetherToLogInAgainIfTheEntryCannotGoOn)
{
    ASSERT_TRUE(enter());
    server.replies["areasrv.infoHandler.askPlayer"] = R"({"code":500})";
    // The login in enter() stops short of this question, so the request is sent by hand.
    requests().relay(S::TYPE_REQUEST_PLAYER_USE_PROFESSION, {{11}, {}, {}});
    EXPECT_TRUE(turnUntil(loop, [&] { return alert().find("是否重试?") != std::string::npos; }));
    // The connection itself is given up as well, not just the entry.
    EXPECT_TRUE(turnUntil(loop, [&] { return !server.connections(); }));
}

TEST_F(GatewayTest, ALogoutAsksNothingAndForgetsThePlayer)
{
    ASSERT_TRUE(enter());
    // Sets what belongs to a player to values that differ from a fresh start, so that a missed
    // reset shows.
    Core::firstEnterGame = Core::startGuide = Core::farmHerosInited = Core::half = Core::halfCR = true;
    Core::guideIndex = 1;
    Core::submitGameData.roleName = "old";
    Injector::current().get<game::login::LoginService>().logout();
    // Gives the closed connection time to be noticed, which could add a false 'a'.
    turns();
    EXPECT_EQ(session, "c") << "a logout is no lost connection";
    EXPECT_EQ(alert(), "");
    EXPECT_FALSE(Core::firstEnterGame || Core::startGuide || Core::farmHerosInited || Core::half || Core::halfCR || Core::guideIndex);
    EXPECT_EQ(Core::submitGameData.roleName, "");
}

TEST_F(GatewayTest, HearsNothingMoreOfAServerThatWasGivenUp)
{
    ASSERT_TRUE(enter());
    // Gives up from the client's side; the code comes at once, without a turn.
    gateway().loseConnection();
    EXPECT_EQ(session, "a");
    EXPECT_TRUE(turnUntil(loop, [&] { return !server.connections(); }));
    // Steps of a login that need a connection, called as if it were still there.
    const std::function<void()> steps[]{[&] { gateway().checkPlayerName("云帆", "1", {}); },
                                        [&] { gateway().createPlayer(Record::map(), {}); },
                                        [&] { gateway().enterGame(Record::map(), {}); }};
    for (const auto& step : steps) {
        alert().clear();
        step();
        loop.turn(0.1);
        EXPECT_NE(alert().find("是否重试?"), std::string::npos) << "who goes on needs a new connection";
    }
}

TEST_F(GatewayTest, SurvivesAThousandLostConnections)
{
    take(R::TYPE_COIN_CHANGED);
    // In the order a login reaches them. With seven points, rounds 0 to 6 cut at each once, and
    // the indexes 5 and 6 lie behind the entry.
    const std::vector<std::string> points = {"connect",
                                             "handshake",
                                             "ack",
                                             "gate.gateHandler.queryEntry",
                                             "connector.entryHandler.entry",
                                             "areasrv.infoHandler.askHeroes",
                                             "areasrv.infoHandler.askGifts"};
    std::vector<long> left; // bytes that every hundred logins left allocated, except the first
    size_t before = 0;
    for (size_t i = 0; i < 1000; ++i) {
        server.cutAt = {points[i % points.size()]};
        // The server's records would grow with every round and count as leaked bytes.
        server.asked.clear();
        server.bodies.clear();
        server.packages.clear();
        session.clear();
        const bool late = i % points.size() > 4; // cut at one of the queries that follow the entry
        logIn();
        ASSERT_TRUE(turnUntil(loop,
                              [&] {
                                  if (late && outcome == "gate area entered") {
                                      // The login of the fixture does not start the queries, so
                                      // this does. The dot changes outcome, so that the next check
                                      // does not start them again.
                                      injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION);
                                      outcome += ".";
                                  }
                                  return session.find('a') != std::string::npos;
                              }))
            << i << outcome;
        // Says yes to the question, as a player would before the next login.
        injector.get<AlertMsg>().cbOK(false);
        // Measured after rounds 99, 199 and so on up to 999: ten figures, thus nine differences.
        if (i % 100 != 99) continue;
        const size_t now = allocatedBytes();
        // Signed, because the amount may also shrink.
        if (before) left.push_back(long(now) - long(before));
        before = now;
    }
    std::ranges::sort(left);
    // The median of nine values, so a single jump of the allocator does not fail the test. 5500
    // bytes for a hundred logins are 55 for each.
    EXPECT_LT(left[left.size() / 2], 5500) << "a leak grows with every hundred; what the allocator keeps for itself comes once";

    server.cutAt.clear();
    ASSERT_TRUE(enter());
    server.push("onCoinChanged", "{}");
    // Two pushes and one listener make two responses; listeners left over from the thousand logins
    // would add more.
    server.push("onCoinChanged", "{}");
    ASSERT_TRUE(turnUntil(loop, [&] { return taken.size() >= 2; }));
    // More turns give a surplus response or connection time to show up.
    turns();
    EXPECT_EQ(taken.size(), 2u);
    EXPECT_EQ(server.connections(), 1u);
}
