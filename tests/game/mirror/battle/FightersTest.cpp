// Fighters, sides and damage; a recorded battle from its first push to its result.
#include "engine/base/Log.h"
#include "game/mirror/battle/BattleReceiver.h"
#include "game/mirror/battle/FarmGainsVO.h"
#include "game/mirror/battle/FarmVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/mirror/state/ItemVO.h"
#include "game/services/network/BattleReportModel.h"
#include "support/GameState.h"
#include "support/readFile.h"

using namespace engine;
using namespace game;
using namespace game::battle;

namespace
{

// Checks battle data at two levels. One fixture feeds records written in the test straight into
// sides, damage lists, farm places and gains, and compares the numbers and the signal codes that
// follow. The other pushes a recorded file through the network model into a BattleReceiver and
// keeps the announced result in a string. From there a test starts the playback and turns the
// loop, skips to the end, lets the next summary interrupt it, or clears it. A battle that has
// ended must leave no listener on the loop's frame.
struct FightersTest : GameState {
    // The tables give item 41 its name and mob type 7 its icon, which the tests on rewards and
    // damage rows read back.
    FightersTest() : GameState({{"ItemConsume.json", "id name\n 41 potion"}, {"PropMobType.json", "id icon name\n 7 wolf.png wolf"}}) {}

    // A player of 100 hit points, a hero of 50, something unknown and a monster of 3,000,000,000.
    static Record lineup()
    {
        // The side keeps three of the four: entityType 77 is skipped. 50.9 hit points count as 50,
        // so the total is 100 + 50 + 3,000,000,000, which is more than 32 bits hold.
        return json(R"([{"entityType": 10, "entityId": 12, "name": "甲", "maxHp": 100, "statDamage": 123456, "skinId": 1201, "mainProp": 2},
            {"entityType": 30, "entityId": 21, "heroCardId": 24, "name": "乙", "maxHp": 50.9, "statDamage": 5000},
            {"entityType": 77, "entityId": 8}, {"entityType": 20, "entityId": 9, "mobType": 7, "name": "狼", "maxHp": 3e9, "statDamage": 1}])");
    }
    // A negative damage wounds the target, a positive one cures it.
    static FightChipVO hit(int from, int to, double damage)
    {
        FightChipVO hit;
        hit.srcId = from;
        hit.destId = to;
        hit.damage = damage;
        return hit;
    }
};

// A recorded battle of the tower, as the server sent it.
struct RecordedBattleTest : GameState {
    // The base is complete before the members, so receiver() can already use the injector here. It
    // registers the single instance before it asks for it.
    RecordedBattleTest() : battle(receiver())
    {
        get<network::BattleReportModel>().give<BattleReceiver>("InsSaviorTower");
        battle.signal.add(this, [this](int code, const Payload& damage) {
            if (code == BattleSignal::TYPE_BATTLE_FINISHED) end = text("won ", damage.as<CombatDamageVO>()->win);
        });
        receive();
    }
    BattleReceiver& receiver()
    {
        injector.single<BattleReceiver>();
        return get<BattleReceiver>();
    }
    void receive()
    {
        std::istringstream lines(readFile("battle/tower.txt"));
        // Each line holds a route, then a JSON body. Reading the route skips white space, so blank
        // lines do no harm.
        for (std::string route, body; lines >> route && std::getline(lines, body);) {
            push(route, body);
            Record late = json(body); // of another battle
            late.set("instanceSeed", 1);
            // The copy with the other seed must be ignored, or the count of 25 moves would not
            // hold. A summary is not sent twice, because one with a new seed begins a new battle.
            if (route != "onBattleReportSummary") push(route, late.json());
        }
    }
    void summarizeNext(int seed)
    {
        push("onBattleReportSummary",
             text(R"({"instanceName": "InsSaviorTower", "instanceSeed": )", seed, R"(, "win": 2, "roundCount": 1})"));
    }
    std::string start() // returns the result if the battle is over at once
    {
        // Forgets an earlier result, so that an empty return means the battle is still playing.
        end.clear();
        battle.startOnceBattle();
        return end;
    }

    std::string end; // the result that was announced last
    BattleReceiver& battle;
};

}

TEST_F(FightersTest, ASideLosesWhatItsFightersLose)
{
    BattleSoldiersVO side;
    side.addSoldiers(lineup());
    // Entity 8 has left no gap, and the order of the record is kept.
    EXPECT_EQ(side.arrSoldiersId, (std::vector<int>{12, 21, 9}));
    EXPECT_EQ(text(side.hpTotal, " ", side.aliveTotal), "3000000150 2");
    BattleSoldierVO& player = *side.getSoldierByEntityId(12);
    EXPECT_EQ(side.getPlayerByType(), player.player());
    EXPECT_FALSE(side.getSoldierByEntityId(5));
    Heard one(player.signal), all(side.signal);
    const struct {
        FightChipVO hit;
        // Hit points of the whole side after the hit. The player starts with 100 and has 60, 60,
        // 60, 65 and then 0, so the blow of 900 takes only 65 from the side: 3,000,000,115 becomes
        // 3,000,000,050.
        int64_t side;
        int alive;
        // Codes expected from the player and from his side, in this order. TYPE_HP comes only if
        // the value changes: a hit of 0 is told as a cure without it, and a blow at the dead as a
        // loss without it and without a second death.
        Codes one, all;
    } cases[] = {
        {hit(9, 12, -40),
         3'000'000'110,
         2,
         {VOSignal::TYPE_HP, VOSignal::TYPE_HP_REDU, VOSignal::TYPE_FIGHT_CLIP_CHANGE},
         {VOSignal::TYPE_BATTLE_HP_CHANGE}},
        {hit(12, 9, -70), 3'000'000'110, 2, {VOSignal::TYPE_FIGHT_CLIP_CHANGE}, {}}, // the player is the attacker
        {hit(9, 12, 0), 3'000'000'110, 2, {VOSignal::TYPE_HP_ADD, VOSignal::TYPE_FIGHT_CLIP_CHANGE}, {}},
        {hit(12, 12, 5),
         3'000'000'115,
         2,
         {VOSignal::TYPE_HP, VOSignal::TYPE_HP_ADD, VOSignal::TYPE_FIGHT_CLIP_CHANGE},
         {VOSignal::TYPE_BATTLE_HP_CHANGE}},
        {hit(9, 12, -900),
         3'000'000'050,
         1,
         {VOSignal::TYPE_HP, VOSignal::TYPE_HP_REDU, VOSignal::TYPE_SOLDIER_DEAD, VOSignal::TYPE_FIGHT_CLIP_CHANGE},
         {VOSignal::TYPE_BATTLE_HP_CHANGE, VOSignal::TYPE_BATTLE_ALIVE_CHANGE}},
        {hit(9, 12, -900), 3'000'000'050, 1, {VOSignal::TYPE_HP_REDU, VOSignal::TYPE_FIGHT_CLIP_CHANGE}, {}}, // is dead already
    };
    // The cases build on each other, since the same player takes all the hits; their order can't
    // be changed without new numbers.
    for (int number = 0; const auto& c : cases) {
        // The table is const, so the hit is copied. Both calls get the same copy, and the second
        // must neither change a number nor send a code.
        FightChipVO hit = c.hit;
        player.setFightClip(hit);
        player.setFightClip(hit); // counts once
        ++number;
        EXPECT_EQ(side.hpCurr(), c.side) << number;
        EXPECT_EQ(side.aliveCount(), c.alive) << number;
        EXPECT_EQ(one.take(), c.one) << number;
        EXPECT_EQ(all.take(), c.all) << number;
    }
    // Only the blow of 70 counts: the cure of 5 also has him as its source, but the blows of 900
    // were dealt to him.
    EXPECT_EQ(player.allDamage(), 70) << "a cure is no damage";
    // More than the monster has. What remains is the hero with his 50 hit points, the only one
    // counted as alive.
    FightChipVO last = hit(12, 9, -4e9);
    side.getSoldierByEntityId(9)->setFightClip(last);
    EXPECT_EQ(text(side.hpCurr(), " ", side.aliveCount()), "50 1") << "monsters don't count";
}

TEST_F(FightersTest, ListsTheDamage)
{
    BattleSoldiersVO side;
    side.addSoldiers(lineup());
    CombatDamageVO damage;
    // With no rows yet there is no first one, and finishing the rounds must cope with that too.
    EXPECT_FALSE(damage.getFirstVO());
    damage.allRoundFinish();
    // The total is the divisor of the shares, so it is kept at 1 or more.
    damage.setAllDamageSelf(-5);
    EXPECT_EQ(damage.allDamage(), 1);
    damage.setAllDamageSelf(200000);
    damage.setSoldier(*side.arrSoldiers[1]->hero());
    // A null player adds no row, and the same player given twice adds one.
    damage.setPlayerProfession(nullptr);
    damage.setPlayerProfession(side.getPlayerByType());
    damage.setPlayerProfession(side.getPlayerByType());
    for (const auto& soldier : side.arrSoldiers) damage.setSoldierEnemy(*soldier);
    // The hero was added before the player; sorting by damage puts the player first.
    damage.initSortAll();
    damage.allRoundFinish();
    EXPECT_EQ(damage.getBattleOutput().size(), 2u);
    EXPECT_EQ(damage.getFirstVO()->perShowNumber, 123456 / 200000.0);

    const auto lines = [](const CombatDamageVO::Rows& rows) {
        std::string all;
        for (const auto* row : rows)
            all += text(row->type, row->name, " ", row->icon, " ", row->strShow, " ", std::lround(row->perProgress * 100), "; ");
        return all;
    };
    // Shares are cut, not rounded: 123456 / 200000 is 61.728% and reads 61.72%. The last number is
    // the bar, measured against the top row: 5000 / 123456 gives 4.
    EXPECT_EQ(lines(damage.getBattleOutputA()), "1甲 1201 12万(61.72%) 100; 2乙 24 5000(2.50%) 4; ");
    // The total arrives after the rows were finished, and the shares must still follow it: 123456
    // of 1,000,000 reads 12.34%.
    damage.setAllDamageEnemy(1e6);
    EXPECT_EQ(lines(damage.getBattleOutputB()), "3甲  12万(12.34%) 100; 3乙 24 5000(0.50%) 4; 3狼 wolf.png 1(0.00%) 0; ");
    damage.clear();
    EXPECT_TRUE(damage.getBattleOutputA().empty() && damage.getBattleOutputB().empty() && damage.getBattleOutput().empty());

    // Replaces the fighters of the side, so the hero is now at index 0. Without statDamage his
    // damage is 0, and both the share and the bar must come out as 0 rather than as a division by
    // zero.
    side.addSoldiers(json(R"([{"entityType": 30, "entityId": 21, "heroCardId": 24, "name": "乙", "maxHp": 5}])"));
    damage.setSoldier(*side.arrSoldiers[0]->hero());
    damage.setSoldierEnemy(*side.arrSoldiers[0]);
    EXPECT_EQ(lines(damage.getBattleOutputA()) + lines(damage.getBattleOutputB()), "2乙 24 0(0.00%) 0; 3乙 24 0(0.00%) 0; ")
        << "neither side has done anything";
    EXPECT_EQ(damage.getBattleOutputB()[0]->perShowNumber, 0);
}

TEST_F(RecordedBattleTest, TheTeamShootsInItsOrderWithoutTheMonster)
{
    // Collects five ids from getFirstBattle(), then one for each of the seven calls. A call that
    // found nobody would add a dash.
    std::string order;
    for (const BattleSoldierVO* fighter : battle.getFirstBattle()) order += text(fighter->entityId(), " ");
    battle.signal.add(this, [&](int code, const Payload& next) {
        if (code == BattleSignal::TYPE_SET_NEXT_SHOT_SOLDIER)
            order += next.isObject() ? text(next.as<BattleSoldierVO>()->entityId(), " ") : "-";
    });
    for (int i = 0; i < 7; ++i) battle.getNextFightSoldier();
    EXPECT_EQ(order, "11 23 24 21 22 11 23 24 21 22 23 24 ");
}

TEST_F(RecordedBattleTest, ThePlaybackEndsWhereTheServersCountDoes)
{
    EXPECT_EQ(battle.battleReport.getAllChip(), 25);
    start();
    while (loop.time() < 20 && end.empty()) loop.turn(0.05);
    EXPECT_EQ(end, "won 1");
    // 25 moves of 0.5 s make 12.5 s, and one more step passes before the result.
    EXPECT_NEAR(loop.time(), 13, 0.01) << "half a second a move, and as long until the result";
    EXPECT_EQ(battle.battleReport.roundCurr(), 0);
    EXPECT_EQ(battle.soldiersB.hpCurr(), 0);
    int64_t dealt = 0, left = 0;
    for (const auto& soldier : battle.soldiersA.arrSoldiers) {
        dealt += soldier->allDamage();
        left += int64_t(soldier->hpVO()->value());
    }
    EXPECT_EQ(left, battle.soldiersA.hpCurr());
    // The hit points lost must match the damage the server reported for the other side, so no hit
    // is lost or played twice.
    EXPECT_EQ(battle.soldiersA.hpTotal - left, int64_t(battle.battleReport.allDamageEnemy));
    EXPECT_EQ(dealt, int64_t(battle.battleReport.allDamageSelf));
}

TEST_F(RecordedBattleTest, ThePlayerMayCutItShort)
{
    EXPECT_EQ(start(), "");
    battle.quickFinish();
    EXPECT_EQ(end, "won 1");
    EXPECT_FALSE(loop.frame.hasListeners());
}

TEST_F(RecordedBattleTest, TheNextReportCutsItShort)
{
    start();
    summarizeNext(5);
    // The new summary says win 2, yet the interrupted battle is announced first, with its own
    // result.
    EXPECT_EQ(end, "won 1") << "the result of the battle that was cut short";
    end.clear();
    summarizeNext(6);
    EXPECT_EQ(end, "") << "no battle was playing";
    battle.quickFinish();
    push("onBattleReportRound", R"({"instanceName": "InsSaviorTower", "instanceSeed": 6, "roundId": 0, "rounds": []})");
    // The summary promised one round and this is it, but after quickFinish() it no longer makes
    // the battle complete.
    EXPECT_FALSE(battle.isComplete()) << "nobody waits for the rest";
    EXPECT_TRUE(battle.combatDamage.getBattleOutputA().empty()) << "nobody of the battle before";
    receive();
    EXPECT_TRUE(battle.isComplete());
    EXPECT_EQ(battle.battleReport.getAllChip(), 25);
    EXPECT_FALSE(loop.frame.hasListeners());
}

TEST_F(RecordedBattleTest, ALogoutLeavesNothingOfIt)
{
    start();
    battle.clear();
    EXPECT_EQ(end, "") << "a logout has no result";
    EXPECT_EQ(battle.soldiersA.arrSoldiers.size() + battle.soldiersB.arrSoldiers.size() + battle.combatDamage.getBattleOutputA().size(),
              0u);
    EXPECT_FALSE(battle.isComplete() || loop.frame.hasListeners());
    // With no moves left the result comes from within startOnceBattle(), without a turn of the
    // loop.
    EXPECT_EQ(start(), "won 0") << "there is nothing left to play";
}

TEST_F(FightersTest, TheFarmShowsTheGamesOwnRecords)
{
    FarmVO place;
    place.initHP();
    EXPECT_EQ(text(place.eID(), place.eName(), place.hpVO() == nullptr), "0true");
    Heard heard(place.signal);
    MonsterVO wolf;
    wolf.parse(json(R"({"entityId": 9, "name": "狼", "maxHp": 100, "mobType": 7})"));
    place.setIEntity(&wolf);
    // Setting the same entity again is announced again, unlike the same skin below.
    place.setIEntity(&wolf);
    place.initHP();
    EXPECT_EQ(text(place.eID(), place.eName(), place.tblMobTypeVO() != nullptr), "9狼true");
    const FightChipVO blow = hit(12, 9, -30), last = hit(12, 9, -180);
    // Without the second argument the blow is only announced; with it, the hit points change as
    // well.
    place.setFightClip(blow);
    EXPECT_EQ(wolf.hpVO()->value(), 100);
    place.setFightClip(blow, true);
    EXPECT_EQ(wolf.hpVO()->value(), 70);
    place.initHP();
    EXPECT_EQ(wolf.hpVO()->value(), 100) << "the wounded are healed, too";
    // 180 is more than the 100 left, and the value stops at 0.
    place.setFightClip(last, true);
    EXPECT_EQ(wolf.hpVO()->value(), 0);
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_FARM_ENTITY_CHANGE, VOSignal::TYPE_FARM_ENTITY_CHANGE, VOSignal::TYPE_FIGHT_CLIP_CHANGE,
                                   VOSignal::TYPE_FIGHT_CLIP_CHANGE, VOSignal::TYPE_FIGHT_CLIP_CHANGE}));
    {
        player::PlayerSkinDataVO skin;
        place.setSkin(&skin);
        place.setSkin(&skin);
        EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_FARM_SKIN_CHANGE});
        // Takes the place of the wolf and ends with this block, as the skin does. The place must
        // then return null for both and not fall back on the wolf, who still exists.
        MonsterVO bear;
        place.setIEntity(&bear);
    }
    EXPECT_FALSE(place.skin() || place.iEntity()) << "what has ended is not shown";

    RewardVO reward;
    const Record body = json(R"({"reward": {"coin": 5e9, "exp": 6e9, "itemList": [{"type": 1}, {"type": 43, "typeId": 41}]}})");
    const CapturedLog log;
    reward.addReward(body);
    // Coins and experience are replaced by the second record, while items are appended: one potion
    // from each. The entry without a typeId is left out both times.
    reward.addReward(body);
    EXPECT_EQ(text(reward.coin, " ", reward.exp, " ", reward.itemList.size(), " ", std::string(reward.itemList[0]->tbl->getName())),
              "5000000000 6000000000 2 potion");
    reward.renew();
    EXPECT_EQ(reward.coin + reward.exp + int64_t(reward.itemList.size()), 0);
}

TEST_F(FightersTest, GainsOfSeveralRecordsAddTheirItems)
{
    FarmGainsVO gains;
    const auto shown = [&] {
        std::string all = text(gains.exp, " ", gains.coin, " ", gains.arrKillNums[0], " ", gains.arrKillNums[1], " ", gains.arrKillNums[2]);
        for (const auto& cell : gains.arrItem) all += text(" ", cell->typeId(), "x", cell->itemCount());
        return all;
    };
    gains.parser(json(R"({"exp": 5, "coin": 7, "killNums": [9, 1, 2, 3], "items": [{"type": 43, "typeId": 41, "itemCount": 2}]})"));
    gains.parser(
        json(R"({"exp": 6e9, "items": [{"type": 43, "typeId": 41, "itemCount": 4}, {"type": 43, "typeId": 42, "itemCount": 0}]})"));
    // Experience, coins and kills come from the last record alone, so what it omits is 0. Items
    // pile up as separate cells, 2 and 4 instead of 6, and the one with a count of 0 is dropped.
    EXPECT_EQ(shown(), "6000000000 0 0 0 0 41x2 41x4");
    gains.clear();
    gains.parser(json(R"({"coin": 7e9, "killNums": [9, 1, 2, 3]})"));
    // The first entry of killNums is skipped: 9, 1, 2, 3 is read as 1, 2, 3.
    EXPECT_EQ(shown(), "0 7000000000 1 2 3");
}
