/*
 * Feeds records to the value objects of a fighter and checks the values and signals that come out:
 * level and experience, power, skills, health and a monster as a whole. Records are partial, so
 * what one leaves out mostly keeps its earlier value, and the steps within a test often build on
 * each other. Level 70 is the turning point in the level tests, since from there on progress is
 * measured by the peak tables loaded in the fixture.
 */
#include "game/mirror/state/EmpiricalValueVO.h"
#include "game/mirror/state/NPCVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/SkillTables.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;

namespace
{

struct FighterTest : GameState {
    FighterTest()
        : GameState({{"skills/skill_index", "id skillName\n 5 slash\n 6 heal"},
                     {"ExpPeakPlayer.json", "id exp\n 0 1000\n 12 5000\n 99 5000000000"},
                     {"ExpPeakHero.json", "id exp\n 0 10"},
                     {"PropMobType.json", "id name icon\n 1 wolf w\n 2 bear b"}})
    {
    }
};

}

// The host type decides which peak table is read, and the level of a player alone goes into
// Core::level.
struct LevelTest : FighterTest {
    EmpiricalValueVO player;
    LevelTest() { player.hostType = EmpiricalValueVO::PLAYER; }
};

TEST_F(LevelTest, TheStepToTheHighestIsAnnouncedBeforeItIsTaken)
{
    player.setLevel(69);
    Heard heard(player.signal);
    int seen = 0;
    // Sums the level seen at each GOT_MAX_LEVEL, so 69 proves both that it comes once and that the
    // level is still the old one.
    player.signal.add(&player, [&](int code, const Payload&) { seen += code == VOSignal::TYPE_GOT_MAX_LEVEL ? player.level() : 0; });
    player.setLevel(70);
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_GOT_MAX_LEVEL, VOSignal::TYPE_PEAK_MAX_EXP, VOSignal::TYPE_LEVEL}));
    EXPECT_EQ(seen, 69);
}

TEST_F(LevelTest, FromTheHighestOnTheExperienceFillsPeakLevels)
{
    // 50 of 200 gives 0.25. At 70 the peak rows take over: 400 of 1000, then 1500 of 5000 for peak
    // level 12, then 3000000000 of 5000000000, which needs more than 32 bits.
    const std::pair<const char*, const char*> STEPS[] = {{R"({"level": 69, "exp": 50, "maxExp": 200})", "Lv.69 0.25 25"},
                                                         {R"({"level": 70})", "Lv.70 0 0"},
                                                         {R"({"peakExp": 400})", "Lv.70 0.4 40"},
                                                         {R"({"peakLevel": 12, "peakExp": 1500})", "Lv.70(12) 0.3 30"},
                                                         {R"({"peakLevel": 99, "peakExp": 3000000000})", "Lv.70(99) 0.6 60"}};
    for (const auto& [record, shown] : STEPS) {
        player.parse(json(record));
        EXPECT_EQ(text(player.strLevel(), " ", player.getExpProgress(), " ", player.percentage()), shown);
    }
}

TEST_F(LevelTest, AHerosPeakLevelsHaveRowsOfTheirOwn)
{
    EmpiricalValueVO hero;
    hero.parse(json(R"({"level": 70})"));
    EXPECT_EQ(hero.peakMaxValue(), 10);
    hero.peakLevel = 3;
    EXPECT_EQ(hero.peakMaxValue(), 1) << "a peak level without a row";
    EXPECT_EQ(Core::level, 0) << "only the player's counts";
}

TEST_F(LevelTest, LevelAndPeakLevelMayComeInAnyOrder)
{
    // Either order has to end at 1500 / 5000 = 0.3 and a total of 70 + 12 = 82.
    const std::vector<const char*> ORDERS[] = {{R"({"level": 70})", R"({"peakLevel": 12, "peakExp": 1500})"},
                                               {R"({"peakLevel": 12, "peakExp": 1500})", R"({"level": 70})"}};
    for (const auto& order : ORDERS) {
        EmpiricalValueVO anew;
        anew.hostType = EmpiricalValueVO::PLAYER;
        for (const char* record : order) anew.parse(json(record));
        EXPECT_EQ(text(anew.getExpProgress(), " ", Core::level), "0.3 82") << order[0];
    }
    EmpiricalValueVO late;
    late.peakLevel = 12;
    late.hostType = EmpiricalValueVO::PLAYER;
    late.parse(json(R"({"level": 70, "peakExp": 1500})"));
    EXPECT_EQ(text(late.getExpProgress(), " ", Core::level), "0.3 82") << "the peak level was read before it was known whose it is";
}

TEST_F(LevelTest, ALostAnswerIsGivenUpAfterFiveSeconds)
{
    for (int request = 0; request < 2; ++request) {
        // The second request starts the five seconds anew: 9.8 seconds after the first one it
        // still waits, and it gives up within 5.1 seconds of its own start.
        player.await(0);
        loop.turn(4.9);
        EXPECT_TRUE(player.waits());
    }
    loop.turn(0.2);
    EXPECT_FALSE(player.waits()) << "the answer must have been lost";
}

TEST_F(LevelTest, MoreIsAskedForOnceLevelAndValueAreKnown)
{
    using E = EmpiricalValueVO;
    player.parse(json(R"({"level": 5, "exp": 30, "maxExp": 100})"));
    // The player stands at 30 of 100, and arrived() does not change that between cases. A gain of
    // 100 makes 130, one level up with 30 left, so just the level is news; 80 leaves 10, so both
    // are; 60 reaches 90 and stays below the next level.
    const struct {
        double gain;
        std::vector<E::Part> parts;
        const char* why;
    } CASES[] = {{100, {E::LEVEL}, "the value is 30 again, and need not be pushed"},
                 {80, {E::LEVEL, E::VALUE}, "both change"},
                 {80, {E::VALUE, E::LEVEL}, "in any order"},
                 {60, {E::VALUE}, "too little for a level"}};
    for (const auto& c : CASES) {
        player.await(c.gain);
        for (const E::Part part : c.parts) {
            EXPECT_TRUE(player.waits()) << c.why;
            player.arrived(part);
        }
        EXPECT_FALSE(player.waits()) << c.why;
    }
    player.await(300);
    player.arrived(E::LEVEL);
    loop.turn(1.1);
    EXPECT_FALSE(player.waits()) << "several levels may have left the value the same";
}

TEST_F(LevelTest, TheNextLoginAnnouncesItAnew)
{
    const char* record = R"({"level": 70, "peakLevel": 0})";
    player.parse(json(record));
    Heard heard(player.signal);
    // The logout clears without a signal, and it makes the same record count as new, which would
    // otherwise change nothing the second time.
    player.clearForLogout();
    EXPECT_EQ(heard.take(), Codes{});
    player.parse(json(record));
    const Codes codes = heard.take();
    EXPECT_TRUE(std::ranges::count(codes, int(VOSignal::TYPE_LEVEL)) && std::ranges::count(codes, int(VOSignal::TYPE_PEAK_LEVEL)));
    // Being at 70 already when logging in is not a step up to it.
    EXPECT_FALSE(std::ranges::count(codes, int(VOSignal::TYPE_GOT_MAX_LEVEL)));
}

TEST_F(FighterTest, PowerIsTheSumOfItsParts)
{
    PowerVO power;
    power.parse(json(R"({"powerCure": 10, "powerDamage": 20, "powerResist": 30})"));
    EXPECT_EQ(power.oldPower, 60) << "the first report is no rise";
    power.parse(json(R"({"level": 3})"));
    power.parse(json(R"({"powerDamage": 25})"));
    EXPECT_EQ(power.power() - power.oldPower, 5);
    EXPECT_EQ(power.toString(), "治:10伤:25坚:30");
    for (const char* part : {"powerCure", "powerDamage", "powerResist"}) power.parse(json(text("{\"", part, "\": 40}")));
    EXPECT_EQ(power.power(), 120) << "each part may come alone";
    // The text is no number and leaves the 40 in place, so the sum is 4000000040, beyond a 32-bit
    // int.
    power.parse(json(R"({"powerCure": 2000000000, "powerDamage": 2000000000, "powerResist": "many"})"));
    EXPECT_EQ(power.power(), 4000000040);
}

TEST_F(FighterTest, TheSkillLevelsOfARecordTellItsAge)
{
    NPCVO fighter;
    fighter.parse(json(R"({"skillIdQ": 1, "skillLevelQ": 2, "skillIdW": 2, "skillLevelW": 3, "skillIdE": 3, "skillLevelE": 4,
        "skillIdR": 4, "skillLevelR": 5, "powerCure": 10})"));
    // One lower level makes a record older even if another is higher. A slot with a different
    // skill id is not compared, and a record without levels counts as newer.
    const std::pair<const char*, NPCVO::Age> cases[] = {
        {R"({"skillLevelQ": 1})", NPCVO::OLDER},
        {R"({"skillLevelW": 2})", NPCVO::OLDER},
        {R"({"skillLevelE": 3})", NPCVO::OLDER},
        {R"({"skillLevelR": 4})", NPCVO::OLDER},
        {R"({"skillLevelQ": 2, "skillLevelW": 3, "skillLevelE": 4, "skillLevelR": 5})", NPCVO::SAME},
        {R"({"skillLevelQ": 2, "skillLevelW": 4})", NPCVO::NEWER},
        {R"({"skillLevelQ": 3, "skillLevelW": 2})", NPCVO::OLDER},
        {R"({"skillIdW": 9, "skillLevelW": 1})", NPCVO::NEWER}, // another skill begins anew
        {"{}", NPCVO::NEWER}};
    for (const auto& [record, age] : cases) EXPECT_EQ(fighter.ageOf(json(record)), age) << record;
    for (int power = 10; const char* slot : {"Q", "W", "E", "R"}) {
        ++power;
        fighter.skillUpgrade(json(text("{\"skillLevel", slot, "\": 6, \"powerCure\": ", power, "}")));
        EXPECT_EQ(fighter.power.power(), power) << slot << " alone has risen";
    }
}

TEST_F(FighterTest, HealthEndsAtZero)
{
    HealthPointVO health;
    Heard heard(health.signal);
    health.parse(json(R"({"maxHp": 300})"));
    health.init();
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_MAX_HP});
    health.add(-100);
    EXPECT_NEAR(health.percentage(), 2 / 3., 1e-9);
    // From 200 this stops at 0, so the -1 after it changes nothing and sends no signal.
    health.add(-500);
    health.add(-1);
    EXPECT_EQ(health.value(), 0);
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_HP, VOSignal::TYPE_HP}));
}

TEST_F(FighterTest, AMonsterReadsItsRecordAndFindsItsType)
{
    MonsterVO monster;
    std::string slash;
    monster.skillQ.signal.add(&monster, [&](int, const Payload&) { slash += monster.skillQ.skillTBL->skillName; });
    // Without a mobType the type is found by the name bear; a later mobType of 1 takes precedence
    // over that name.
    monster.parse(json(R"({"name": "bear", "propStre": 7, "armor": 3, "maxHp": 50, "powerCure": 4, "skillIdQ": 5, "skillIdW": 0})"));
    EXPECT_EQ(slash, "slash") << "the row is there when the change is announced";
    EXPECT_EQ(monster.icon(), "b");
    monster.parse(json(R"({"mobType": 1, "propStre": 8, "skillIdQ": 0, "skillLevelQ": 3, "mainProp": "x"})"));
    EXPECT_EQ(monster.icon(), "w");
    EXPECT_EQ(monster.getPropertyValue("propStre") + monster.getPropertyValue("armor"), 11);
    EXPECT_EQ(monster.getSkillById(5), &monster.skillQ);
    EXPECT_EQ(monster.getSkillById(6), nullptr);
    EXPECT_EQ(monster.skillQ.skillLevel(), 0) << "an id of 0 leaves the slot as it is";
    EXPECT_EQ(monster.hpVO()->maxValue(), 50);
    monster.parse(json(R"({"skillIdQ": 6, "skillLevelQ": 2})"));
    EXPECT_EQ(slash, "slashhealheal") << "another skill, then its level";
    monster.parse(json(R"({"name": "no\n\nbody"})"));
    EXPECT_EQ(monster.name, "no body") << "in one line";
    // A record with a new name and no mobType looks the type up again, and no row has this name.
    EXPECT_FALSE(monster.tblMobTypeVO());
    EXPECT_EQ(monster.icon(), "");
}
