// The server clock, the queue of events and the router of battle reports: models that need no server.
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/features/offline/OfflineBattleVO.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/InstType.h"
#include "game/services/network/BattleReportModel.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;
using namespace game::network;
using R = GatewayRespSignal;

namespace
{

constexpr double HOUR = 3600e3;

// The common ground of the tests: the whole client wired up, but with no server, so that a test
// plays the server's part through push(). Wiring holds on to the injector, which is why the
// injector is declared before it and outlives it.
struct SessionTest : testing::Test, Listener {
    Loop loop;
    Injector injector;
    Wiring wiring{injector};
    // The local clock stands at 1000 for the length of a test. Clock::replace() hands back the
    // sources it displaced, and the destructor puts them back, or the fixed time would leak into
    // whatever runs next in this process.
    Clock::Sources before = Clock::replace({[] { return 1000.; }, [](double) { return 0; }, {}});

    SessionTest()
    {
        // Core is reached through static calls, so what an earlier test left there, such as the
        // flags half and halfCR, has to go before anything is wired.
        Core::forgetPlayer();
        game::wire(wiring);
        // The result is dropped: the call makes sure that AlertMsg exists before a test causes a
        // notice, as the injector may build an object only when it is first asked for.
        injector.get<AlertMsg>();
    }
    ~SessionTest() override { Clock::replace(before); }
    // Goes straight to the signal by its code, past the table of routes. The body must be valid
    // JSON, since the parsed result is dereferenced unchecked.
    void push(R::Code code, const char* body) { injector.get<R>().send(code, *Record::parse(body)); }
    // Goes in by the route's name instead, so that the step from name to code in GatewayService is
    // tested too.
    void push(const char* route, const std::string& body) { injector.get<GatewayService>().onPush(route, *Record::parse(body)); }
    std::string& alert() { return injector.get<AlertMsg>().content; }
    void session(SessionSignal::Code code) { injector.get<SessionSignal>().dispatch(code); }
};

// Writes down what the clock announces as a string of letters, in the order of arrival, so that
// one comparison checks both what was told and when.
struct ClockTest : SessionTest {
    ServerTimeModel& clock = injector.get<ServerTimeModel>();
    std::string heard; // I nit, S econd, M inute, H our, D ay, and the skill point's seconds

    ClockTest()
    {
        injector.get<ServerTimeSignal>().add(this, [this](int code, const Payload& payload) {
            // The letter is chosen by the code's distance from TYPE_TIME_INITED, so the codes for
            // second, minute, hour and day must follow it in this order. A code farther off is
            // held at the last letter, which keeps the index inside the string.
            heard += "ISMHD"[std::min(code - ServerTimeSignal::TYPE_TIME_INITED, 4)];
            // Replaces the letter just added by a digit, which serves for 0 to 9 seconds only.
            if (code == ServerTimeSignal::TYPE_TIME_SKILL_POINT) heard.back() = char('0' + payload.integer());
        });
    }
    // Passes the whole time in a single turn of the loop, as after a sleep of the machine; several
    // short frames need several calls.
    std::string after(double seconds)
    {
        heard.clear();
        loop.turn(seconds);
        return heard;
    }
    void sync(double hours) { push("onSrvTime", text(R"({"srvTime":)", hours * HOUR, "}")); }
    std::string played(double hours) // the notice that this leads to
    {
        // Emptied first, so that an empty result means that no new notice came, rather than that
        // the old one still stands.
        alert().clear();
        push("onCopyrightTime", text(R"({"copyrightTime":)", hours * HOUR, "}"));
        return alert();
    }
};

}

TEST_F(ClockTest, StandsStillUntilTheServerTellsItsTime)
{
    EXPECT_EQ(clock.svrTime, 0);
    EXPECT_EQ(clock.date(), 1000);
    // A time that is absent, no number, negative or far too large must not start the clock, which
    // the silence on the next line proves.
    for (const char* bad : {"{}", R"({"srvTime":"soon"})", R"({"srvTime":-1})", R"({"srvTime":1e300})"}) push(R::TYPE_SYNC_TIME, bad);
    EXPECT_EQ(after(5), "");
    sync(10);
    EXPECT_EQ(heard, "I");
    sync(10);
    EXPECT_EQ(heard, "I");
}

TEST_F(ClockTest, AnnouncesSecondsMinutesHoursAndDays)
{
    // This is 20 minutes and 30 seconds past the tenth hour, so that no minute ends by chance in
    // the few seconds that follow.
    sync(10 + 20.5 / 60);
    EXPECT_EQ(after(1), "") << "a whole second is not yet over";
    EXPECT_EQ(after(0.1), "SMHD");
    EXPECT_EQ(clock.date(), (10 + 20.5 / 60) * HOUR + 1000);
    EXPECT_EQ(after(3.5), "S") << "once an iteration";
    // So far 1 + 0.1 + 3.5 = 4.6 seconds have passed. Four whole ones are counted and the
    // remaining 0.6 waits for the next turn.
    EXPECT_EQ(clock.svrTime, (10 + 20.5 / 60) * HOUR + 5000 - 1000);
    sync(11.001);
    EXPECT_EQ(after(1), "SMH");
    // Each part of the time is compared with its value at the last announcement, not with the
    // boundaries passed in between. From 11:00 to 24:00 the minute is 0 both times and is not
    // announced, though 13 hours lie between.
    sync(24.001);
    EXPECT_EQ(after(1), "SHD") << "the minute is still 0";
    after(7.25 * 3600);
    EXPECT_EQ(heard, "SMH") << "a sleep ends in the midst of an hour";
    after(24 * 3600);
    EXPECT_EQ(heard, "SD") << "a day later";
}

TEST_F(ClockTest, LosesNoFractionOfAFrame)
{
    sync(1);
    for (int i = 0; i < 60 * 60; ++i) loop.turn(1. / 60);
    // Sixty seconds in 3600 frames. Up to a whole second may still be waiting to be counted, and
    // one millisecond more allows for rounding.
    EXPECT_NEAR(clock.svrTime, HOUR + 60000, 1001);
}

TEST_F(ClockTest, CountsDownToTheSkillPoint)
{
    sync(1.5);
    // Gets the first announcement, with its M, H and D, out of the way, so that the results below
    // hold nothing but S and the countdown.
    after(1.1);
    push("onRestSPInterval", R"({"restSPInterval":2500})");
    // 2500 - 1000 leaves 1500 ms, told as 1; the next second leaves 500, told as 0. The countdown
    // is told before the second itself.
    EXPECT_EQ(after(1), "1S");
    EXPECT_EQ(after(1), "0S");
    push("onRestSPInterval", R"({"restSPInterval":999})");
    // With less than a second left at the start there is nothing to count, so no digit comes.
    EXPECT_EQ(after(1), "S");
    push("onRestSPInterval", R"({"restSPInterval":9000})");
    EXPECT_EQ(after(5), "4S") << "the time that has passed counts, not the number of calls";
    // 4000 - 5000 would be negative, but the countdown stops at 0.
    EXPECT_EQ(after(5), "0S");
}

TEST_F(ClockTest, TheFirstTimeOfAConnectionCountsAtOnce)
{
    sync(1);
    after(1.1);
    sync(2);
    EXPECT_EQ(clock.date(), HOUR + 1000) << "a correction waits for the next second";
    // Either end makes the next time count as the first one again. Adding the code to the hour
    // gives the two rounds different times, so the second can't pass on what the first one set.
    for (const auto end : {SessionSignal::TYPE_CONNECTION_LOST, SessionSignal::TYPE_LOGOUT}) {
        session(end);
        sync(9 + end);
        EXPECT_EQ(clock.date(), (9 + end) * HOUR);
    }
}

TEST_F(ClockTest, EchoesEvery25Seconds)
{
    int echoes = 0;
    // The listener takes no arguments and reads the type from the signal itself. The comparison
    // adds 1 for an echo and 0 for another request.
    injector.get<GatewayReqSignal>().add(this, [&] { echoes += injector.get<GatewayReqSignal>().type == GatewayReqSignal::TYPE_C2S_ECHO; });
    sync(1);
    after(1.1);
    EXPECT_EQ(echoes, 1);
    // The first echo goes out with the first second; 24 more seconds are too few for another and
    // the 25th brings it.
    for (int i = 0; i < 24; ++i) after(1);
    EXPECT_EQ(echoes, 1);
    after(1);
    EXPECT_EQ(echoes, 2);
    after(1000);
    // A gap of 1000 seconds holds 40 intervals, yet a single echo follows: missed ones are not
    // made up for.
    EXPECT_EQ(echoes, 3);
}

TEST_F(ClockTest, WarnsOfLongPlayOnceALevel)
{
    EXPECT_EQ(played(0.9), "");
    EXPECT_EQ(played(1), "<p class='f12_#5a2e13_ld6_fwb_tac_ls1'>您累计在线已满1小时</p>");
    EXPECT_NE(played(2).find("已满2小时"), std::string::npos);
    EXPECT_FALSE(Core::half);
    EXPECT_NE(played(3.5).find("正常值的50%"), std::string::npos);
    EXPECT_TRUE(Core::half && Core::halfCR);
    // 3.5 and 3.7 hours lie in the same level, so the second report is silent.
    EXPECT_EQ(played(3.7), "");
    EXPECT_NE(played(4).find("请尽快下线休息，做事当身体活动，合理安排学习生活。"), std::string::npos);
    EXPECT_TRUE(Core::half && Core::halfCR) << "still half of the income";
    EXPECT_NE(played(77).find("您的收益已降为零"), std::string::npos);
    // No income is told apart from half of it by halfCR alone: half stays set, while halfCR goes
    // back to false.
    EXPECT_TRUE(Core::half && !Core::halfCR);
}

TEST_F(ClockTest, WarnsOfLongPlayAgainAfterARestAndForAnotherAccount)
{
    EXPECT_NE(played(77), "");
    session(SessionSignal::TYPE_CONNECTION_LOST);
    EXPECT_EQ(played(77), "") << "the same player is back";
    // A shorter time than the last one lowers the level without a notice, and from there the same
    // warnings can come again.
    EXPECT_EQ(played(0.5), "");
    EXPECT_FALSE(Core::half || Core::halfCR) << "the player has rested";
    EXPECT_NE(played(77), "");
    session(SessionSignal::TYPE_LOGOUT);
    EXPECT_NE(played(77), "") << "another account";
}

namespace
{

// The listener isn't added by the constructor, because some tests need a queue whose events nobody
// shows.
struct EventTest : SessionTest {
    EventQueueModel& queue = injector.get<EventQueueModel>();
    std::string shown; // H ero, O ffline report, B ulletin
    bool refuseBulletins = false;

    void showEvents()
    {
        injector.get<EventQueueSignal>().add(this, [this](int code, const Payload&) {
            shown += code == EventQueueSignal::TYPE_SHOW_HERO_SUMMON_EFFECT ? 'H'
                     : code == EventQueueSignal::TYPE_SHOW_OFFLINE_BATTLE   ? 'O'
                                                                            : 'B';
            // Completes the event from within its own announcement, so the queue is called again
            // before its dispatch has returned.
            if (refuseBulletins && shown.back() == 'B') queue.oneEventComplete(EventQueueVO::TYPE_BULLETIN_BOARD);
        });
    }
    void add(std::initializer_list<int> types)
    {
        for (const int type : types) queue.addOneEventToEqueue({type, {}});
    }
};

constexpr int HERO = EventQueueVO::TYPE_SUMMON_HERO_EFFECT, OFFLINE = EventQueueVO::TYPE_OFFLINE_BATTLE,
              BULLETIN = EventQueueVO::TYPE_BULLETIN_BOARD;

}

TEST_F(EventTest, ShowsOneAfterAnother)
{
    showEvents();
    int hero = 0;
    injector.get<EventQueueSignal>().add(this, [&](int, const Payload& card) { hero = card.integer(); });
    for (const int card : {21, 22}) queue.addOneEventToEqueue({HERO, Payload(card)});
    add({OFFLINE});
    EXPECT_EQ(shown, "");
    // A hero's effect begins after a short delay, which 0.11 seconds are enough to cover; until
    // then nothing is shown, not even the report that waits behind it.
    loop.turn(0.11);
    EXPECT_EQ(shown, "H");
    EXPECT_EQ(hero, 21);
    queue.oneEventComplete(BULLETIN); // the player has opened it from the settings, so it is not the queue's
    loop.turn(10);
    EXPECT_EQ(shown, "H");
    queue.oneEventComplete(HERO);
    loop.turn(0.11);
    EXPECT_EQ(shown, "HH");
    EXPECT_EQ(hero, 22);
    queue.oneEventComplete(HERO);
    EXPECT_EQ(shown, "HHO") << "without a delay";
    queue.oneEventComplete(OFFLINE);
    // A second completion finds nothing on show and must leave the queue idle.
    queue.oneEventComplete(OFFLINE);
    EXPECT_EQ(queue.state(), 0);
}

TEST_F(EventTest, GoesOnWhenAnEventCannotBeShown)
{
    add({OFFLINE, HERO});
    // Nobody listens, so both events are passed over instead of blocking those that come later.
    loop.turn(0.11);
    EXPECT_EQ(queue.state(), 0) << "there is no screen yet";

    showEvents();
    refuseBulletins = true;
    add({OFFLINE});
    // The report on show holds these back. Its completion then sets off ten thousand refusals in a
    // row, which would exhaust the stack if each were handled inside the one before.
    for (int i = 0; i < 10000; ++i) add({BULLETIN});
    // No event has the type 99; it is skipped without a letter and the hero behind it still gets
    // its turn.
    add({99, HERO});
    queue.oneEventComplete(OFFLINE);
    loop.turn(0.11);
    EXPECT_EQ(shown, "O" + std::string(10000, 'B') + "H");
}

TEST_F(EventTest, GoesOnAfterAFault)
{
    // Added before showEvents(), so that its exception comes before the letter is written: O and H
    // are missing from the result. State 1 means that the bulletin is still on show.
    injector.get<EventQueueSignal>().add(this, [](int code, const Payload&) {
        if (code != EventQueueSignal::TYPE_SHOW_BULLETIN_BOARD) throw std::runtime_error("no picture");
    });
    showEvents();
    add({OFFLINE, HERO, BULLETIN});
    loop.turn(0.11);
    EXPECT_EQ(shown, "B");
    EXPECT_EQ(queue.state(), 1);
}

TEST_F(EventTest, EndsWithTheAccount)
{
    showEvents();
    // The report is shown at once and the other two wait; the logout must drop these as well as
    // the one on show.
    add({OFFLINE, BULLETIN, HERO});
    session(SessionSignal::TYPE_LOGOUT);
    EXPECT_EQ(queue.state(), 0);
    loop.turn(1);
    EXPECT_EQ(shown, "O");
    add({HERO});
    session(SessionSignal::TYPE_LOGOUT);
    loop.turn(1);
    EXPECT_EQ(shown, "O") << "its effect was about to begin";
}

namespace
{

// Takes the place of an instance's own model. The router finds these four methods by their names,
// so a model given to it must have them all.
struct Reports {
    std::string heard;
    void addBattleSummary(const Record& r) { heard += "S" + r["instanceSeed"].text(); }
    void addBattleALineup(const Record&) { heard += 'A'; }
    void addBattleBLineup(const Record&) { heard += 'B'; }
    void addBattleRound(const Record&) { heard += 'R'; }
};

}

TEST_F(SessionTest, TellsThatALineupWasNotSaved)
{
    std::string told;
    injector.get<SessionSignal>().add(this, [&](int code, const Payload& text) {
        if (code == SessionSignal::TYPE_SHOW_NOTICE) told += text.text();
    });
    push(R::TYPE_CHANGE_EMERALD_DREAM_TEAM_RETURN, R"({"code": 200})");
    EXPECT_EQ(told, "");
    push(R::TYPE_CHANGE_EMERALD_DREAM_TEAM_RETURN, R"({"code": 500, "subCode": 1})");
    EXPECT_EQ(told, "阵容保存失败!");
}

TEST_F(SessionTest, KnowsSomePushesByTwoNames)
{
    const auto& player = injector.get<player::PlayerVO>();
    // The first pair spells out its type so that the second can be a bare list in braces. The
    // counts differ, so the second name can't pass on what the first one left behind.
    for (const auto& [name, count] : {std::pair("onDailyUseChanged", 1), {"onLimitItemList", 2}}) {
        push(name, text(R"({"dailyUse": {"typeId": 7, "useCount": )", count, "}}"));
        EXPECT_EQ(player.dailyUseLst->testRemainingNumber(7), count) << name;
    }
    for (const auto& [name, count] : {std::pair("onDailyExchangeChanged", 1), {"onExchangeItemList", 2}}) {
        push(name, text(R"({"dailyExchange": {"exchangeId": 7, "useCount": )", count, "}}"));
        EXPECT_EQ(player.dailyExchangeLst->getUseCount(7), count) << name;
    }
    for (const auto& [name, coin] : {std::pair("onOfflineAllReward", 1), {"onOfflineCurrencyReward", 2}}) {
        push(name, text(R"({"offlineReward": {"coin": )", coin, "}}"));
        EXPECT_EQ(injector.get<offline::OfflineBattleVO>().coin, coin) << name;
    }
}

TEST_F(SessionTest, HandsBattleReportsToTheInstancesModel)
{
    // Only registers the type; the object is built when a report is first handed to it.
    injector.single<Reports>();
    auto& router = injector.get<BattleReportModel>();
    router.give<Reports>(InstType::EMERALD_DREAM_1);
    router.give<Reports>(InstType::EMERALD_DREAM_2);
    // An instance without a model and a report without a name are both dropped, and neither may
    // cause Reports to be built.
    push(R::TYPE_BATTLE_REPORT_ROUND, R"({"instanceName":"InsEmeraldDream3"})");
    push(R::TYPE_BATTLE_REPORT_ROUND, "{}");
    EXPECT_EQ(injector.built<Reports>(), nullptr);
    push("onBattleReportSummary", R"({"instanceName":"InsEmeraldDream1","instanceSeed":7})");
    push("onBattleReportALineup", R"({"instanceName":"InsEmeraldDream1"})");
    push("onBattleReportBLineup", R"({"instanceName":"InsEmeraldDream2"})");
    push("onBattleReportRound", R"({"instanceName":"InsEmeraldDream1"})");
    // Both instances share one object, so the lineup B of the second lands among the reports of
    // the first.
    EXPECT_EQ(injector.get<Reports>().heard, "S7ABR");
}

namespace
{

// One method for each kind of parameter that claim() can serve: it is the signature that decides
// how a body is converted and whether the kept payload is passed along.
struct Taker {
    std::string heard;
    void list(const Record& r) { heard += r.json() + " "; }
    void number(int n) { heard += text(n, " "); }
    void real(double n) { heard += text(n, " "); }
    void nothing() { heard += "() "; }
    void both(const Record& r, const Payload& kept) { heard += r.json() + kept.json() + " "; }
    void fault() { throw std::runtime_error("one taker fails"); }
};

}

TEST_F(SessionTest, GivesResponsesToWhoClaimedThem)
{
    CapturedLog log;
    injector.single<Taker>();
    // Claimed first but marked AFTER, so its "()" has to come behind the other takers of this
    // response.
    claim<&Taker::nothing>(R::TYPE_INIT_MAILS, nullptr, GatewayResponseModel::AFTER);
    // Stands ahead of list() and both(), to show that a taker that throws doesn't keep the
    // response from the others.
    claim<&Taker::fault>(R::TYPE_INIT_MAILS);
    claim<&Taker::list>(R::TYPE_INIT_MAILS, "mails");
    claim<&Taker::both>(R::TYPE_INIT_MAILS);
    claim<&Taker::number>(R::TYPE_SKILL_POINT_CHANGED);
    claim<&Taker::real>(R::TYPE_PEAK_EXP_CHANGED, "exp");
    injector.get<GatewayResponseModel>().buildTakers();
    ASSERT_TRUE(injector.built<Taker>());
    injector.get<R>().send(R::TYPE_INIT_MAILS, *Record::parse(R"({"mails":[1]})"), Payload(5));
    // 7.9 is cut to 7 and the text "8" is read as a number, while null and "x" yield none and the
    // taker isn't called.
    for (const char* value : {"7.9", "null", "\"x\"", "\"8\""}) push(R::TYPE_SKILL_POINT_CHANGED, value);
    // The named part is missing, so real() isn't called at all, rather than with 0.
    push(R::TYPE_PEAK_EXP_CHANGED, "{}");
    push(R::TYPE_PEAK_EXP_CHANGED, R"({"exp":2.5})");
    EXPECT_EQ(injector.get<Taker>().heard, R"([1] {"mails":[1]}5 () 7 8 2.5 )");
}
