// The playback of battle reports: each step plays one move.
#include "engine/base/Log.h"
#include "game/mirror/battle/BattleRunning.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::battle;
using B = BattleSignal;

namespace
{

// Builds moves as JSON, gathers them in a BattleReportVO and lets a BattleRunning play them, while
// the fixture writes the news it hears into one string. Comparing that string checks the order of
// the signals as well as their number. Steps come from the loop, one per half second, or from
// advanceTime() when autoRun is off. The report may still grow during the playback, and a listener
// may ask for the next step or destroy the playback from within a signal.
std::string move(int round, int attacker, int hits = 1)
{
    std::string chips;
    // The damage tells the hits apart: -1, -2, -3. With no hits the list stays empty, which makes
    // a move that the report drops.
    for (int i = 0; i < hits; ++i) // the second is critical, the third is blocked
        chips += (i ? ", " : "") + text(R"({"destId": 9, "addHp": -)", i + 1, R"(, "isBang": )", i == 1, R"(, "isDodge": )", i == 2, "}");
    return text(R"({"roundId": )", round, R"(, "srcId": )", attacker, R"(, "skillId": 5, "skillLevel": 2, "chips": [)", chips, "]}");
}

struct PlaybackTest : GameState {
    PlaybackTest() : GameState({{"skills/skill_index", "id skillName\n 5 slash"}})
    {
        // Notes look like "r1" for a round, "2" for the attacker of a move and ":1" for the second
        // on the clock.
        running->signal.add(this, [this](int code, const Payload& payload) {
            switch (code) {
            case B::TYPE_ROUND_CHANGED: told += text("r", payload.integer(), " "); break;
            case B::TYPE_DO_ONCE_FIGHT_CLIP: told += text(payload.as<BattleMovesVO>()->srcId, " "); break;
            case B::TYPE_BATTLE_TIME_CHANGE: told += text(":", payload.as<BattleTimeVO>()->second(), " "); break;
            case B::TYPE_WAITING_BATTLE: told += "waits "; break;
            case B::TYPE_BATTLE_FINISHED: told += "end "; break;
            }
        });
    }
    void report(std::initializer_list<std::string> moves)
    {
        // Drops the moves of the report before, but arrMonsterId stays as the test has set it.
        battle.renew();
        for (const std::string& one : moves) battle.addOneRound(json(one));
    }
    // Empties the string as well, so each check sees only what is new.
    std::string heard() { return std::exchange(told, {}); }
    std::string steps(int count)
    {
        while (count-- > 0) running->advanceTime(1);
        return heard();
    }

    // Declared before the playback and so destroyed after it, since the playback goes on reading
    // the report once it has started.
    BattleReportVO battle;
    std::unique_ptr<BattleRunning> running = std::make_unique<BattleRunning>();
    std::string told;
};

}

TEST_F(PlaybackTest, AMoveKeepsItsHitsInOrder)
{
    EXPECT_EQ(battle.addOneRound(json(move(0, 1, 3))), 0);
    const auto& hits = battle.arrAllRounds[0][0]->arrData;
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_TRUE(hits[1]->isBang && !hits[1]->isDecDamage && !hits[2]->isBang && hits[2]->isDecDamage);
    const FightChipVO& hit = *hits[2];
    // Reads as attacker 1, target 9, damage -3, skill slash, level 2.
    EXPECT_EQ(text(hit.srcId, hit.destId, hit.damage, std::string(hit.skill->skillName), hit.skillLevel), "19-3slash2");
}

TEST_F(PlaybackTest, MovesWithoutHitsOrAPossibleRoundAreDropped)
{
    const CapturedLog log;
    // Rounds are indices into arrAllRounds, so a negative one has no place and a huge one would
    // need as many entries.
    for (const std::string& one : {move(0, 2, 0), move(-1, 1), move(2'000'000'000, 1)}) EXPECT_EQ(battle.addOneRound(json(one)), -1) << one;
    EXPECT_EQ(battle.getAllChip(), 0);
    EXPECT_TRUE(log.has("round -1 dropped") && log.has("round 2000000000 dropped"));
}

TEST_F(PlaybackTest, OnlyTheMovesOfThePlayersSideAreShots)
{
    battle.arrMonsterId = {9};
    report({move(0, 1, 3), move(0, 9)});
    for (const int fighter : {1, 2, 3, 4, 5, 6, 7}) battle.addOneRound(json(move(0, fighter)));
    EXPECT_EQ(battle.addOneRound(json(move(2, 1))), 2);
    EXPECT_EQ(battle.getAllChip(), 10);
    // Only round 0 is counted: one move of fighter 1, then one each of 1 to 7. The monster's move
    // and the one in round 2 are among the ten of getAllChip() but not here.
    EXPECT_EQ(battle.shotTotal, 8);
    // Each fighter once, in the order of the first shots, and six at most: the seventh is left
    // out.
    EXPECT_EQ(battle.getFirstBattle(), (std::vector<int>{1, 2, 3, 4, 5, 6}));
    std::string shots;
    for (int i = 0; i < 11; ++i) shots += text(battle.popShotSequence(), " ");
    // The sequence runs through all rounds, so it has nine shots; a move of three hits is one of
    // them. After the last it gives -1.
    EXPECT_EQ(shots, "1 1 2 3 4 5 6 7 1 -1 -1 ");
    battle.calcShot(1);
    EXPECT_EQ(battle.shotTotal, 0);
}

TEST_F(PlaybackTest, ASummaryBeginsANewReport)
{
    Heard changes(battle.signal);
    battle.parserData(json(R"({"win": 1, "roundCount": 3, "campStats": [{}, {"damageHp": 5e9}]})"));
    EXPECT_EQ(changes.take(), Codes{VOSignal::TYPE_BATTLE_ROUND_CHANGE});
    // The player's damage is read from the second entry of campStats.
    EXPECT_EQ(battle.allDamageSelf, 5e9);
    battle.addOneRound(json(move(0, 1)));
    battle.parserData(json(R"({"roundCount": 0})"));
    // A summary without rounds announces no round, but it still removes the move added before.
    EXPECT_EQ(changes.take(), Codes{});
    EXPECT_EQ(battle.getAllChip() + battle.shotTotal, 0);
    EXPECT_TRUE(battle.getFirstBattle().empty());
}

TEST_F(PlaybackTest, PlaysByTheLoopsTime)
{
    report({move(0, 1), move(0, 2), move(2, 3)});
    running->timeType(BattleTimeVO::TYPE_REVERSE);
    // The 4 is a number of steps, so the clock runs down from 2 s. After the first step 1.5 s are
    // left and it shows 1; after the third, 0.5 s and 0.
    EXPECT_TRUE(running->battleStart(battle, 4));
    EXPECT_EQ(heard(), "r0 ");
    loop.turn(0.4);
    EXPECT_EQ(heard(), "");
    loop.turn(0.5); // 0.9 s in all: one step of 0.5 s, and 0.4 s are left
    EXPECT_EQ(heard(), ":1 1 ");
    loop.turn(0.1);
    EXPECT_EQ(heard(), "2 ");
    loop.turn(30); // late: one step, and no more
    // Round 1 has no moves, so the step passes through it and plays the first move of round 2.
    // What is left of the 30 s is dropped, or the end would follow at the next turn.
    EXPECT_EQ(heard(), ":0 r1 r2 3 ");
    loop.turn(0.4);
    EXPECT_EQ(heard(), "") << "the last blow can be seen for a step";
    loop.turn(0.1);
    EXPECT_EQ(heard(), "end ");
    loop.turn(1);
    EXPECT_EQ(heard(), "");
    EXPECT_FALSE(loop.frame.hasListeners());
}

TEST_F(PlaybackTest, PlaysStepByStep)
{
    running->autoRun = false;
    report({move(0, 1), move(1, 2), move(1, 3)});
    running->battleStart(battle);
    // Without autoRun the loop's time has no effect.
    loop.turn(5);
    EXPECT_EQ(steps(1), "r0 1 ");
    battle.addOneRound(json(move(2, 4))); // the report still arrives
    EXPECT_EQ(steps(3), ":1 r1 2 3 :2 r2 4 ");
    // The clock still counts when a step is asked for after the end: the sixth step makes 3 s.
    EXPECT_EQ(steps(2), "end :3 ");

    // A screen may ask for the next step as soon as it hears of a move.
    running->battleStart(battle);
    heard();
    // This listener comes after that of the fixture, so a move is noted before the next step
    // begins. The nesting ends by itself, as the step after the last move sends no move.
    running->signal.add(this, [this](int code, const Payload&) {
        if (code == B::TYPE_DO_ONCE_FIGHT_CLIP) running->advanceTime(1);
    });
    EXPECT_EQ(steps(1), "1 :1 r1 2 3 :2 r2 4 end ");
}

TEST_F(PlaybackTest, WaitsForTheNextBattleWithoutEnd)
{
    running->allwaysRunning = true;
    report({move(0, 1)});
    running->battleStart(battle);
    const auto turns = [this](int count) {
        while (count-- > 0) loop.turn(0.5);
        std::string all = heard();
        // Cuts out the clock's notes, from the colon through the next space.
        for (size_t at; (at = all.find(':')) != all.npos;) all.erase(at, all.find(' ', at) + 1 - at);
        return all;
    };
    EXPECT_EQ(turns(4), "r0 1 end ");
    EXPECT_EQ(turns(1), "waits ");
    // The wait is announced again, but only once in seven turns.
    EXPECT_EQ(turns(7), "waits ");
    running->battleStart(battle);
    EXPECT_EQ(turns(4), "r0 1 end ") << "and it waits as long as after the first";
    EXPECT_EQ(turns(1), "waits ");
}

TEST_F(PlaybackTest, StopsAtAnyTime)
{
    EXPECT_FALSE(running->battleStart(battle));
    EXPECT_EQ(heard(), "");
    report({move(1, 1)});
    // The start is refused, yet round 0 has been announced by then, and stopping still sends the
    // end.
    EXPECT_FALSE(running->battleStart(battle)) << "the first round has no moves";
    EXPECT_EQ(heard(), "r0 ");
    running->stopAndClear();
    EXPECT_EQ(heard(), "end ");

    report({move(0, 1), move(0, 2)});
    running->battleStart(battle);
    running->stopAndClear();
    EXPECT_EQ(heard(), "r0 end ");

    // A playback that ends with its screen leaves nothing running, whichever news closes it.
    for (const int closing : {B::TYPE_BATTLE_TIME_CHANGE, B::TYPE_ROUND_CHANGED, B::TYPE_DO_ONCE_FIGHT_CLIP, B::TYPE_BATTLE_FINISHED}) {
        report({move(0, 1), move(0, 2), move(1, 3)});
        // The last pass has destroyed the playback. The new one doesn't have the fixture's
        // listener, so nothing is noted here.
        running = std::make_unique<BattleRunning>();
        running->battleStart(battle);
        EXPECT_TRUE(loop.frame.hasListeners());
        running->signal.add(this, [this, closing](int code, const Payload&) {
            // Destroys the playback while it is sending this signal; it must not use any of its
            // members afterwards.
            if (code == closing) running.reset();
        });
        // Five turns reach each of the four codes: the move in the first, the clock in the second,
        // round 1 in the third and the end in the fourth.
        for (int i = 0; i < 5; ++i) loop.turn(0.5);
        EXPECT_FALSE(running);
        EXPECT_FALSE(loop.frame.hasListeners());
    }
}

TEST(BattleTime, CountsBothWays)
{
    BattleTimeVO time;
    for (int i = 0; i < 240; ++i) time.update();
    // An update is half a second: 240 of them make 120 s.
    EXPECT_EQ(text(time.minute(), ":", time.second()), "2:0");
    time.type = BattleTimeVO::TYPE_REVERSE;
    time.setData(3000);
    std::string changes;
    time.signal.add(&time, [&](int, const Payload&) { changes += text(time.second(), " "); });
    for (int i = 0; i < 8; ++i) time.update();
    // 3000 is 3 s in milliseconds. Only a change of the visible second is told, so eight updates
    // give four notes, and below zero the clock wraps to 59:59.
    EXPECT_EQ(changes, "2 1 0 59 ");
    EXPECT_EQ(text(time.minute(), ":", time.second()), "59:59");
    time.update();
    EXPECT_EQ(time.second(), 58);
}
