/*
 * Checks the loop with its timers, posted calls, tweens and background work, and the log and clock
 * beside it. The tests pass time by hand: turn(seconds) moves the loop forward, so most of them
 * need no waiting. Calls belong to a Listener and must not run once it has ended. Background work
 * runs on real threads, so those tests turn the loop until a condition holds. Log level, clock and
 * time zone are shared by the process, so tests that change them set them again before they end.
 */
#include "engine/base/Loop.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Tween.h"
#include "support/turnUntil.h"

#include <gtest/gtest.h>

#include <latch>
#include <numeric>
#include <random>

using namespace engine;
using namespace std::chrono_literals;

TEST(Loop, TimersRunWhenDueInOrderAndEndWithTheirOwner)
{
    Loop loop;
    std::string order;
    Listener owner;
    // Asked for first but due last, so the order must come from the due times.
    owner.after(30ms, [&] { order += 'c'; });
    owner.after(10ms, [&] {
        order += 'a';
        owner.after(10ms, [&] { order += 'b'; }); // due at 20 ms, before the one above
    });
    TimerId tick = 0;
    tick = owner.every(100ms, [&] {
        order += 't';
        // The sixth letter is the third tick, after "abc". Stopping a timer from its own call also
        // sets its id to 0, which is checked below.
        if (order.size() == 6) owner.stop(tick);
    });
    int counted = 0;
    double countedAt = 0;
    // The last argument limits it to two runs, at 0.1 and 0.2 seconds.
    owner.every(
        100ms,
        [&] {
            ++counted;
            countedAt = loop.time();
        },
        2);
    {
        Listener gone;
        // Its owner ends before the first turn, so no 'x' may appear.
        gone.after(10ms, [&] { order += 'x'; });
    }
    loop.turn(0.005);
    EXPECT_EQ(order, "");
    loop.turn(0.05);
    EXPECT_EQ(order, "abc");
    // One long turn, from 0.055 to 1.055, has to catch up on several ticks. During each call
    // loop.time() gives the moment the timer was due, which is why countedAt is 0.2 and not 1.055.
    loop.turn(1);
    EXPECT_EQ(order, "abcttt");
    EXPECT_EQ(tick, 0u);
    EXPECT_EQ(counted, 2);
    EXPECT_DOUBLE_EQ(countedAt, 0.2);
}

TEST(Loop, ATimerIsDueWhenTheStepsAddUpToItsTime)
{
    Loop loop;
    Listener owner;
    bool due = false;
    owner.after(1000ms, [&] { due = true; });
    // A strict comparison would leave the timer waiting for one more turn, so the loop has to
    // allow for a tiny shortfall.
    for (int step = 0; step < 10; ++step) loop.turn(0.1); // adds up to a little less than 1
    EXPECT_TRUE(due);
}

TEST(Loop, EachTurnServesAllInOneOrder)
{
    Loop loop;
    Listener owner;
    std::string order;
    // The six calls are asked for in the reverse of the expected order, so the result can't come
    // from the order of asking.
    Loop::discard({&order, [](std::string* o) { *o += "freed "; }});
    tween(owner, 0).done(&owner, [&] { order += "tween "; });
    loop.frame.add(&owner, [&](double) { order += "frame "; });
    owner.after(0ms, [&] { order += "timer "; });
    loop.poll.add(&owner, [&] { order += "poll "; });
    loop.post(&owner, [&] { order += "posted "; });
    loop.turn(0.01);
    EXPECT_EQ(order, "posted poll timer frame tween freed ");
}

// Otherwise, after the program has stood still, a new touch would at once count as a long press.
TEST(Loop, TimersCountFromNowWhereTheTurnIsLate)
{
    Loop loop;
    Listener owner;
    std::string order;
    // The 0.9 seconds still to be served count as passed: the timers are due at 1.4, 1.41 and
    // 1.42. The first turn ends at 0.9 with nothing due, the second at 1.43 with all three.
    loop.pendingSeconds = 0.9;
    owner.after(500ms, [&] { order += 'a'; });
    loop.post(&owner, [&] { owner.after(510ms, [&] { order += 'b'; }); });
    loop.turn(0.9);
    EXPECT_EQ(order, "");
    owner.after(520ms, [&] { order += 'c'; });
    loop.turn(0.53);
    EXPECT_EQ(order, "abc");
}

TEST(Loop, AnErrorIsReportedAndTheRestGoesOn)
{
    Loop loop;
    const CapturedLog log;
    Listener a, b;
    int frames = 0;
    std::string told;
    // The line break in the message shows the difference between the two reports: listeners of
    // uncaught get it unchanged, while the log turns it into a space to keep one line an error.
    const auto fail = [] { throw std::runtime_error("broken\npipe"); };
    loop.uncaught.add(&a, [&](const std::string& m) { told = m; });
    loop.post(&a, fail);
    loop.poll.add(&a, fail);
    a.after(0ms, fail);
    loop.frame.add(&a, [&](double) { fail(); });
    loop.frame.add(&b, [&](double) { ++frames; });
    // A tween that takes no time goes through all its stages in one turn, so each of its four
    // calls fails once and the log names it four times.
    tween(a, 0).started(&a, fail).number(0, 1, [&](double) { fail(); }).updated(&a, fail).done(&a, fail);
    loop.turn(0.016);
    EXPECT_EQ(frames, 1);
    EXPECT_EQ(told, "broken\npipe");
    // Lies below the level that is kept, so the log must not hold it.
    Log::debug("nobody wants to read this");
    std::string lines;
    for (const char* place : {"posted call", "poll", "timer", "frame", "tween", "tween", "tween", "tween"})
        lines += text(place, ": broken pipe\n");
    EXPECT_EQ(log.lines(), lines);
}

TEST(Loop, ACallMayEndTheOwnerOfTheNext)
{
    Loop loop;
    Listener first;
    int calls = 0;
    const auto count = [&] { ++calls; };
    auto a = std::make_unique<Listener>(), b = std::make_unique<Listener>(), c = std::make_unique<Listener>();
    // Posted calls, timers and tweens are tested in the same way: the first call ends the owner of
    // the second, which is due in the same turn and must then be skipped.
    loop.post(&first, [&] { a.reset(); });
    loop.post(a.get(), count);
    first.after(1ms, [&] { b.reset(); });
    b->after(1ms, count);
    tween(first, 0).done(&first, [&] { c.reset(); });
    tween(*c, 0).done(c.get(), count);
    loop.turn(0.01);
    EXPECT_FALSE(a || b || c);
    EXPECT_EQ(calls, 0);
}

TEST(Log, KeepsLinesOfTheLevelThatIsAskedFor)
{
    const CapturedLog outer;
    {
        // The inner log takes the lines while it lives, and the outer one gets them again
        // afterwards.
        const CapturedLog inner;
        Log::info("inner");
        EXPECT_EQ(inner.lines(), "inner\n");
    }
    Log::setLowest(Log::DEBUG);
    Log::debug("a");
    Log::setLowest(Log::WARNING);
    Log::info("b");
    Log::warning("c");
    Log::setLowest(Log::INFO);
    EXPECT_EQ(outer.lines(), "a\nc\n");
}

TEST(Log, NamesTheLevelsOnTheErrorOutput)
{
    // Without a sink the lines go to the error output, each with the name of its level in front.
    // The earlier sink is kept and put back at the end.
    const Log::Sink before = Log::replaceSink({});
    testing::internal::CaptureStderr();
    Log::setLowest(Log::DEBUG);
    Log::debug("a");
    Log::info("b");
    Log::warning("c");
    Log::error("d ", true, ' ', 1.5, ' ', 7u);
    Log::setLowest(Log::INFO);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "debug: a\ninfo: b\nwarning: c\nerror: d true 1.5 7\n");
    Log::replaceSink(before);
}

TEST(Loop, BackgroundWorkArrivesOnALaterTurnUnlessItsOwnerEnded)
{
    Loop loop;
    Listener owner;
    auto gone = std::make_unique<Listener>();
    int result = 0, ghosts = 0;
    const CapturedLog log;
    const auto held = std::make_shared<int>(); // by the work that fails, until the loop has served it
    loop.inBackground<int>(
        &owner, []() -> int { throw std::runtime_error("no such file"); }, [&ghosts, held](int) { ++ghosts; });
    loop.inBackground<int>(
        gone.get(), [] { return 1; }, [&](int) { ++ghosts; });
    loop.inBackground<int>(
        &owner, [] { return 42; }, [&](int r) { result = r; });
    // Ends the owner before any turn, so the finished work has nobody to be given to.
    gone.reset();
    EXPECT_EQ(result, 0);
    // Waits for two things: the good result, and the release of the failed call, after which this
    // test holds the last reference. Otherwise ghosts could be checked too early.
    EXPECT_TRUE(turnUntil(loop, [&] { return result && held.use_count() == 1; }));
    EXPECT_EQ(result, 42);
    EXPECT_EQ(ghosts, 0);
    EXPECT_TRUE(log.has("no such file"));
    loop.inBackground<int>(
        &owner, [] { return 43; }, [&](int r) { result = r; }); // while all workers wait
    EXPECT_TRUE(turnUntil(loop, [&] { return result == 43; }));
}

TEST(Loop, BackgroundWorkIsServedAsItWasAsked)
{
    // Declared before the loop so that it outlives it, since the work waits on it. It holds back
    // the results until all 100 pieces have been asked for.
    std::latch all(1);
    Loop loop;
    const Listener owner;
    std::vector<int> served;
    for (int i = 0; i < 100; ++i)
        loop.inBackground<int>(
            &owner,
            [i, &all] {
                all.wait();
                return i;
            },
            [&](int n) { served.push_back(n); });
    all.count_down();
    ASSERT_TRUE(turnUntil(loop, [&] { return served.size() == 100; }));
    const auto half = served.begin() + 50; // as several workers share the work, some of it passes its neighbours
    // Exact order would give 1225 for the first half and 3725 for the second. Comparing the sums
    // allows neighbours to swap but fails if the work is served from the back.
    EXPECT_LT(std::accumulate(served.begin(), half, 0), std::accumulate(half, served.end(), 0));
}

TEST(Clock, CountsDaysInTheGivenZone)
{
    // Replaces the time, the offset of the zone in seconds and the random source. The moment is
    // 22:13:20 on 14 November in UTC, so eight hours more lead into the next day.
    const auto before = Clock::replace({[] { return 1'700'000'000'000.; }, [](double) { return 8 * 3600; }, [] { return .999; }});
    const LocalTime t = Clock::local(Clock::now());
    EXPECT_EQ((std::array{t.year, t.month, t.day, t.weekday, t.hour, t.minute, t.second}), (std::array{2023, 11, 15, 3, 6, 13, 20}));
    EXPECT_EQ(Clock::fromLocal(t), 1'700'000'000'000.);
    // .999 * 6 is 5.994, cut down to 5: even the highest draws stay below the limit.
    EXPECT_EQ(Clock::random(6), 5);
    Clock::replace(before);
}

TEST(Clock, ReadsWhatTheDeviceSays)
{
    EXPECT_NEAR(Clock::now(), double(std::time(nullptr)) * 1000, 5000);
    // In this notation the sign is turned round: CST-8 lies eight hours east of UTC, so time 0 is
    // 8 o'clock there.
    setenv("TZ", "CST-8", 1);
    tzset();
    EXPECT_EQ(Clock::local(0).hour, 8);
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1); // has summer time
    tzset();
    for (const auto& [time, month, day, hour] : {std::tuple{1'673'784'000'000., 1, 15, 13},
                                                 {1'689'422'400'000., 7, 15, 14},
                                                 {1'679'788'800'000., 3, 26, 1}}) { // an hour before summer time begins
        EXPECT_EQ(Clock::local(time).hour, hour);
        // The weekday is given as 0 even for 15 July, which was a Saturday, so the way back must
        // not depend on it.
        EXPECT_EQ(Clock::fromLocal({2023, month, day, 0, hour, 0, 0}), time);
    }
    unsetenv("TZ");
    tzset();
    std::set<int> drawn;
    // With 300 draws the chance that one of the six numbers never comes up is negligible.
    for (int i = 0; i < 300; ++i) drawn.insert(Clock::random(6));
    EXPECT_EQ(drawn, (std::set{0, 1, 2, 3, 4, 5}));
    std::mt19937_64 unseeded; // what it draws would be the same after each start
    const double next = Clock::random();
    // Looks for the drawn number among the first 100,000 that a generator with the default seed
    // gives; a match would mean the clock's generator was never seeded.
    for (int i = 0; i < 100'000; ++i) ASSERT_GT(std::abs(double(unseeded()) / 0x1p64 - next), 1e-13) << i;
}

namespace
{

struct Card : Listener {
    double x = 10, y = 0;
};
// The tween knows its target only as a Listener, and the cast is unchecked, so these properties
// may be used on a Card only.
const Property CARD_X{[](const Listener& o) { return static_cast<const Card&>(o).x; },
                      [](Listener& o, double v) { static_cast<Card&>(o).x = v; }};
const Property CARD_Y{[](const Listener& o) { return static_cast<const Card&>(o).y; },
                      [](Listener& o, double v) { static_cast<Card&>(o).y = v; }};

}

TEST(Tween, MovesAfterItsDelayAndTellsItsStages)
{
    Loop loop;
    Card card;
    std::string told;
    double number = 0;
    tween(card, 1, Ease::LINEAR)
        .to(CARD_X, 20)
        .by(CARD_Y, 4)
        .number(100, 200, [&](double n) { number = n; })
        .delay(0.5)
        .started(&card,
                 [&] {
                     told += 's';
                     // Because of this, by(CARD_Y, 4) runs from 100 to 104 and not from 0 to 4.
                     card.y = 100; // the tween reads where it starts only after this
                 })
        .updated(&card, [&] { told += 'u'; })
        .done(&card, [&] { told += 'd'; });
    loop.turn(0.4);
    EXPECT_EQ(told, "");
    EXPECT_TRUE(isTweening(card));
    // One second has passed, half of it delay, so the tween stands at its middle: x is 15, y is
    // 102 and the number 150.
    loop.turn(0.6);
    EXPECT_DOUBLE_EQ(card.x, 15);
    EXPECT_DOUBLE_EQ(card.y, 102);
    EXPECT_DOUBLE_EQ(number, 150);
    loop.turn(5);
    EXPECT_DOUBLE_EQ(card.x, 20);
    EXPECT_DOUBLE_EQ(card.y, 104);
    EXPECT_EQ(number, 200);
    // Started and updated on the second turn, updated and done on the third; the turn within the
    // delay tells nothing.
    EXPECT_EQ(told, "suud");
    EXPECT_FALSE(isTweening(card));
}

TEST(Tween, PathsPassThroughTheirPointsInACurve)
{
    Loop loop;
    Card card;
    tween(card, 2, Ease::LINEAR).path(CARD_X, CARD_Y, {{50, 80}, {0, 200}});
    loop.turn(0.5);
    // Halfway from 10 to 50 a straight line would give 30. A Catmull-Rom curve whose missing point
    // before the start is mirrored to -30 gives (30 + 9 * 10 + 9 * 50 - 0) / 16 = 35.625.
    EXPECT_NEAR(card.x, 35.625, 1e-9);
    loop.turn(0.5);
    EXPECT_NEAR(card.x, 50, 1e-9);
    EXPECT_NEAR(card.y, 80, 1e-9);
    loop.turn(0.5);
    // The same sum on the second stretch, with the point after the end mirrored to -50: (-10 + 9 *
    // 50 + 9 * 0 + 50) / 16 = 30.625.
    EXPECT_NEAR(card.x, 30.625, 1e-9);
    loop.turn(0.5);
    EXPECT_EQ(card.x, 0);
    EXPECT_EQ(card.y, 200);
}

TEST(Tween, OneThatStartsAtAnothersEndHasAllItsTime)
{
    Loop loop;
    Card card;
    // Starts itself anew each time it is done. If the loop ran such a chain to its end within one
    // turn, that turn would never return.
    std::function<void()> again = [&] { tween(card, 0).by(CARD_X, 1).done(&card, again); };
    tween(card, 1, Ease::LINEAR).to(CARD_X, 20).done(&card, [&] { tween(card, 1, Ease::LINEAR).to(CARD_X, 30).done(&card, again); });
    loop.turn(1);
    EXPECT_EQ(card.x, 20);
    loop.turn(0.5);
    EXPECT_EQ(card.x, 25);
    loop.turn(0.5);
    // The tween to 30 ended on the turn before and started the first of the chain, which now adds
    // 1.
    loop.turn(0.1); // tweens that take no time and start each other advance by one an iteration
    EXPECT_EQ(card.x, 31);
}

TEST(Tween, StopsByTargetAndEndsWithIt)
{
    Loop loop;
    Card stopped;
    auto gone = std::make_unique<Card>();
    int calls = 0;
    // Three ways to keep a done call from running: the tween is stopped by its target, its target
    // ends, or the listener that asked for the call ends. In the last case the movement itself
    // goes on to 99.
    tween(stopped, 1).to(CARD_X, 99).done(&stopped, [&] { ++calls; });
    tween(*gone, 1).to(CARD_X, 99).done(&stopped, [&] { ++calls; });
    auto asker = std::make_unique<Listener>();
    Card moved;
    tween(moved, 1).to(CARD_X, 99).done(asker.get(), [&] { ++calls; });
    stopTweens(stopped);
    gone.reset();
    asker.reset();
    loop.turn(0.5);
    // At half time the default easing has covered three quarters of the way: 10 + 89 * 0.75 =
    // 76.75.
    EXPECT_EQ(moved.x, 76.75); // slower towards the end, unless it is asked to move otherwise
    loop.turn(2);
    EXPECT_EQ(stopped.x, 10);
    EXPECT_EQ(moved.x, 99);
    EXPECT_EQ(calls, 0);
}

TEST(Tween, EasingsStartAt0EndAt1AndKeepTheirShape)
{
    struct Case {
        Ease ease;
        double quarter, half, late, last; // at 0.25, 0.5, 0.8 and 0.95
    };
    // The values follow from the curves: QUAD_OUT at a quarter is 1 - 0.75 * 0.75 = 0.4375, and
    // EXPO_OUT is 1 - 2^-2.5 = 0.823223.
    for (const auto& [ease, quarter, half, late, last] : {Case{Ease::LINEAR, .25, .5, .8, .95},
                                                          {Ease::QUAD_OUT, .4375, .75, .96, .9975},
                                                          {Ease::CUBIC_OUT, .578125, .875, .992, .999875},
                                                          {Ease::EXPO_OUT, .823223, .96875, .996094, .998619},
                                                          {Ease::BOUNCE_OUT, .472656, .765625, .94, .984531}}) {
        EXPECT_EQ(eased(ease, 0), 0);
        // Compared exactly, since a tween has to land on its target. The bare formula of EXPO_OUT
        // would stop at 1 - 2^-10, about 0.999.
        EXPECT_EQ(eased(ease, 1), 1);
        for (const auto& [part, place] : {std::pair{.25, quarter}, {.5, half}, {.8, late}, {.95, last}})
            EXPECT_NEAR(eased(ease, part), place, 1e-5) << int(ease) << ' ' << part;
    }
}
