/*
 * Checks when the hint flags light, and that their dots and arrows show on the screen. The tests
 * change the state behind a flag, such as the bag, a level, a skin or a hero's step, by direct
 * assignment or by a pushed server message, and then read the flag again. Tests on HintsTest run
 * with a ready-made role and real screens, while those on GameState bring small tables of their
 * own where exact costs, totals and limits matter. Many checks sit one below, at and sometimes
 * past a threshold, so they prove both the lighting and the going out. The last tests cover late
 * records, logout and login, where the flags must be worked out afresh from whatever state is
 * already there.
 */
#include "game/mirror/growth/ArtifactModel.h"
#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/hints/GuideArtifactModel.h"
#include "game/mirror/hints/GuideHerosModel.h"
#include "game/mirror/hints/GuideInstanceModel.h"
#include "game/mirror/hints/GuideLotteryModel.h"
#include "game/mirror/hints/GuideModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/hints/HeroRules.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/SkillTables.h"
#include "support/GameState.h"
#include "support/WithItems.h"

using namespace engine;
using namespace game;

namespace
{

// The ready-made role with an empty bag and no skill points: nothing can be done.
struct HintsTest : WithItems {
    HintsTest()
    {
        // Both sources of hints are emptied here, so a flag that a test later finds lit was lit by
        // what that test did. Tests that need items or skill points give them explicitly.
        bag().initItems(Record::list());
        player().skillPoint = 0;
    }
    hints::GuidePlayerModel& own = get<hints::GuidePlayerModel>();
    hints::GuideHerosModel& roster = get<hints::GuideHerosModel>();

    heroes::HeroVO& hero(int card) { return *player().heros->getHeroByHeroCardId(card); }
    // A button may carry its hint as a dot or as an arrow, and either child counts. A negative
    // check therefore proves that neither is on the screen.
    bool dot(const std::string& button) { return find(button + ".dot") || find(button + ".arrow"); }
    void grow(int line, int level) { push("onGrowUpLevelChanged", text(R"({"growUp":{"growUpId":)", line, R"(,"level":)", level, "}}")); }
    // Whether the flag needs at least `count` of the item, and stays on when another stack replaces the first. Removes the item in the end.
    testing::AssertionResult needs(const Flag& flag, int typeId, int count)
    {
        // With a count of 1 this first step holds nothing at all, so the early check then means
        // that the flag is off for an empty stock. Any amount the test held before is replaced.
        hold(typeId, count - 1);
        const bool early = flag();
        hold(typeId, count);
        const bool on = flag();
        // The copy differs from the first stack in its itemId alone. The removal below names the
        // first record, so the two must have different ids for the copy to stay in the bag.
        const Record first = cell(typeId).item()->state(), next = Record(first).set("itemId", 2e6 + typeId);
        // The second stack is added before the first is removed, so the material never runs out in
        // between. A flag tied to the first stack instead of to the whole stock would go out here.
        bag().addNewItem(Record::map({{"itemData", next}}));
        bag().removeItem(Record::map({{"itemData", first}}));
        const bool still = flag();
        hold(typeId, 0);
        // The flag is read once more after the stock is gone, so success takes four right answers:
        // off, on, on, off. Callers that need the material afterwards must hold it again.
        if (!early && on && still && !flag()) return testing::AssertionSuccess();
        return testing::AssertionFailure() << "with one less " << early << ", with " << count << " " << on << ", with the next stack "
                                           << still << ", with none " << flag();
    }
};

TEST(SkillTest, RisesToTheLevelOfItsOwnerAndFrom70OnToItsOwnLimit)
{
    // Below owner level 70 the skill has to be lower than its owner, so 29 can rise under 30 and
    // 30 cannot. At owner level 70 the bound becomes the skill's own limit, here 210: 70 and even
    // 209 can still rise, 210 cannot.
    for (const auto& [skill, owner, can] :
         {std::tuple{29, 30, true}, {30, 30, false}, {69, 70, true}, {70, 70, true}, {209, 70, true}, {210, 70, false}})
        EXPECT_EQ(hints::skillCanRise(skill, owner, 210), can) << skill;
}

// The dots of the main screen, and those above the tabs of a hero and of a skin.
using HintDotsTest = GameState;
TEST_F(HintDotsTest, AnyHintAloneLightsTheDotAboveIt)
{
    auto& player = get<hints::GuidePlayerModel>();
    auto& roster = get<hints::GuideHerosModel>();
    auto& artifacts = get<hints::GuideArtifactModel>();
    // The hero and skin flags are built on their own, outside any model, so nothing but the
    // assignments below can change them.
    heroes::GuideHeroVO hero;
    hints::SkinFlags skin;
    // Each entry pairs a combined flag with the hints that must light it. A new hint added to one
    // of these combinations has to be listed here too, or nothing in this test covers it.
    const std::pair<const Flag*, std::vector<Flag*>> DOTS[] = {
        {&player.mainUIBtnNewDot,
         {&player.playerUpgrade, &player.playerSkill, &player.playerPlaceStrengthen, &player.player11Equipment, &player.player12Equipment,
          &player.player13Equipment, &player.player11Skin, &player.player12Skin, &player.player13Skin}},
        {&roster.mainUIBtnNewDot,
         {&roster.heroSummon, &roster.heroUpgrade, &roster.heroSkill, &roster.heroEquipment, &roster.heroStar, &roster.heroWonder,
          &roster.heroWing, &roster.heroFruit, &roster.heroRune}},
        {&artifacts.canUpgrade, {&artifacts.canArtifact, &artifacts.canMagicBook}},
        {&hero.showDot,
         {&hero.canUpgrade, &hero.canSummon, &hero.canSkill, &hero.canEquipment, &hero.canStar, &hero.canWonderLevel,
          &hero.canWonderQuality, &hero.canWingStar, &hero.canWingQuality, &hero.canDevilFruit, &hero.canRune}},
        {&skin.any, {&skin.star, &skin.quality, &skin.awaken}}};
    for (size_t dot = 0; const auto& [lit, hints] : DOTS) {
        // One hint at a time is switched on and then off again. The off pass proves that the
        // combined flag goes out, and it leaves all hints dark, so the next one is tested alone.
        for (size_t i = 0; i < hints.size(); ++i)
            for (const bool on : {true, false}) {
                *hints[i] = on;
                EXPECT_EQ((*lit)(), on) << "dot " << dot << ", hint " << i;
            }
        ++dot;
    }
}

TEST_F(HintsTest, OfThePlayersSkills)
{
    EXPECT_FALSE(dot("btnSys01"));
    // The threshold is 30 points: 29 light nothing, 30 light the flag and the dot on the button.
    // Going back to 0 must take the dot away too.
    player().skillPoint = 29;
    EXPECT_FALSE(own.playerSkill());
    player().skillPoint = 30;
    EXPECT_TRUE(own.playerSkill() && dot("btnSys01"));
    player().skillPoint = 0;
    EXPECT_FALSE(dot("btnSys01"));
    player().skillPoint = 30;
    for (const size_t slot : {1, 2, 3, 4}) player().skillLevel->offer(slot, 70); // as high as the player, who has peak levels now
    // Each pass first expects the hint and then lifts one slot to 999. Before the fourth pass
    // slots 1 to 3 are already there, so slot 4 alone keeps the hint lit, and after it no slot is
    // left.
    for (const size_t slot : {1, 2, 3, 4}) {
        EXPECT_TRUE(own.playerSkill()) << slot;
        player().skillLevel->offer(slot, 999);
    }
    EXPECT_FALSE(own.playerSkill()) << "none of them can rise";
}

TEST_F(HintsTest, OfAnExperienceScroll)
{
    EXPECT_TRUE(needs(own.playerUpgrade, 810078, 1));
    // The check above ended with no scroll in the bag, so one is held again. From here on the item
    // is there throughout, and the daily uses, the VIP level and the peak level decide.
    hold(810078, 1);
    // The daily allowance is read from the table of the current VIP level instead of being written
    // as a number. One use below it keeps the hint, and reaching it puts the hint out.
    const int limit = player().vip->tbl->testItem(810078);
    for (const int used : {limit - 1, limit}) {
        push("onDailyUseChanged", text(R"({"dailyUse":{"typeId":810078,"useCount":)", used, "}}"));
        EXPECT_EQ(own.playerUpgrade(), used < limit);
    }
    player().vip->setVip(9);
    EXPECT_TRUE(own.playerUpgrade()) << "it allows more uses a day";
    // The scroll is still held and VIP 9 still allows a use, so it is the peak level of 200 that
    // puts the hint out.
    player().expValue.peakLevel = 200;
    EXPECT_FALSE(own.playerUpgrade());
}

TEST_F(HintsTest, OfStrengtheningAPlace)
{
    const auto& places = get<growth::PlaceStrengthenModel>().dicAllPlace;
    // The place with the lowest level is the one to test. Once the player's peak level equals it,
    // all other places are at least as high, so none of them can keep the flag lit in the last
    // check.
    const auto& lowest = *std::ranges::min_element(places, {}, [](const auto& place) { return place.level(); });
    EXPECT_TRUE(needs(own.playerPlaceStrengthen, lowest.base->itemId, lowest.base->itemNum));
    hold(lowest.base->itemId, 9999);
    player().expValue.peakLevel = lowest.level();
    EXPECT_FALSE(own.playerPlaceStrengthen());
}

TEST_F(HintsTest, OfTheSkins)
{
    // Skin 1103 has its stones in plenty from the start, so the change of VIP level is the one
    // thing that can turn its flag on.
    const int stones = get<player::PlayerSkinModel>().getPlayerSkinDataByID(1103)->starItem()->typeId();
    hold(stones, 9999);
    EXPECT_FALSE(own.skin(1103).star()) << "it takes VIP 5";
    player().vip->setVip(9);
    EXPECT_TRUE(own.skin(1103).star());
    // The stones are taken away again so that they cannot pay for the skins tested below.
    hold(stones, 0);

    const auto& skin = *get<player::PlayerSkinModel>().getPlayerSkinDataByID(1201);
    EXPECT_TRUE(needs(own.skin(1201).star, skin.starItem()->typeId(), skin.skinTBL->itemNum));
    EXPECT_TRUE(needs(own.skin(1201).quality, skin.qualityItem()->typeId(), skin.growUpVO()->tblBase->itemNum));
    // Awakening is paid with the skin's own star item, in the amount of its skinTBL row, so the
    // same two fields serve as for a rise in stars.
    const auto& awakening = *get<player::PlayerSkinModel>().getPlayerSkinDataByID(1100);
    EXPECT_TRUE(needs(own.skin(1100).awaken, awakening.starItem()->typeId(), awakening.skinTBL->itemNum));
    hold(skin.starItem()->typeId(), 9999);
    // Skin 1201 counts for player12Skin and through it for playerSkin, while player11Skin has to
    // stay dark. This shows that the hint goes to the right profession.
    EXPECT_TRUE(own.player12Skin() && own.playerSkin() && !own.player11Skin());
}

TEST_F(HintsTest, OfProfessionsThatAreNotOpenYet)
{
    const auto& skin = *get<player::PlayerSkinModel>().getPlayerSkinDataByID(1201);
    // Everything that professions 12 and 13 need is put into the bag first, so in the loop below
    // the player's level alone decides.
    hold(skin.starItem()->typeId(), 9999);
    bag().addNewItem(*Record::parse(R"({"itemData": {"type": 41, "typeId": 413001, "itemId": 1, "itemCount": 1, "level": 30,
        "info": {"pos": 1, "baseProp": {"armor": 99999}}}})")); // every profession can wear it
    // The level goes up to 70 and back to 69, so the hints of the other professions must light on
    // opening and go out again. Profession 11 can use the same item at both levels and keeps its
    // hint and dot throughout.
    for (const int level : {69, 70, 69}) {
        player().expValue.setLevel(level);
        const bool open = level == 70;
        EXPECT_EQ(own.player12Skin() && own.playerSkin(), open) << level;
        EXPECT_EQ(own.player12Equipment() && own.player13Equipment(), open) << level;
        EXPECT_TRUE(own.player11Equipment() && dot("btnSys01"));
    }
}

TEST_F(HintsTest, OfBetterEquipment)
{
    EXPECT_FALSE(own.playerEquipment());
    // Nothing better is in the bag at first. Taking the weapon off leaves the place of profession
    // 11 empty, and against an empty place the same weapon counts as better.
    bag().takeoffEquipment(*player().worn(11), 11);
    sync();
    EXPECT_TRUE(own.player11Equipment() && dot("btnSys01"));
    EXPECT_FALSE(own.player12Equipment() || own.player13Equipment()) << "the weapon is not theirs";
}

TEST_F(HintsTest, OfAHerosLevelSkillAndStar)
{
    heroes::HeroVO& one = hero(36);
    const heroes::GuideHeroVO& flags = *one.guideVO;
    // The hero lacks exactly 1000 experience. Two potions give that and do not light the flag, so
    // a potion is worth 500 and the stock must exceed the gap: 2 x 500 = 1000 fails, 3 x 500 =
    // 1500 passes.
    one.entity.expValue.value = one.entity.expValue.maxValue() - 1000;
    EXPECT_TRUE(needs(flags.canUpgrade, 890001, 3)) << "two potions are as much as is needed, and that is not enough";
    hold(890001, 3);
    // The three potions remain in the bag, so it is the player's peak level that forbids the rise,
    // for this hero and in the flag over all heroes.
    player().expValue.peakLevel = 0;
    EXPECT_FALSE(flags.canUpgrade() || roster.heroUpgrade());

    player().skillPoint = 30;
    // All skills of the hero are set to the same level in each pass. A skill at level 0 gives no
    // hint either, although it is far below the hero's level.
    for (const auto& [level, can] : {std::pair{0, false}, {one.level() - 1, true}, {one.level(), false}}) {
        for (SkillVO* skill : one.entity.skills()) skill->skillLevel = level;
        EXPECT_EQ(flags.canSkill(), can) << level;
    }
    // One skill at a time is put a level below the hero and then restored, so the answer belongs
    // to that skill alone. For skillA the flag must stay dark.
    for (SkillVO* low : one.entity.skills()) {
        low->skillLevel = one.level() - 1;
        EXPECT_EQ(flags.canSkill(), low != &one.entity.skillA) << "the plain attack cannot be trained";
        low->skillLevel = one.level();
    }
    // The points are removed before the stars are tested, so that skills cannot be what lights the
    // dot on btnSys02 further down.
    player().skillPoint = 0;

    const auto stones = [&](const Flag& flag) {
        return needs(flag, one.itemUpgradeStar->typeId(), one.tblPropHeroStarVO->upgradeStarItemNeedNum);
    };
    EXPECT_TRUE(stones(flags.canStar));
    EXPECT_TRUE(stones(roster.heroStar));
    hold(one.itemUpgradeStar->typeId(), 9999);
    EXPECT_TRUE(flags.showDot() && dot("btnSys02"));
    for (const auto& [star, can] : {std::pair{6, true}, {9, false}}) { // set directly, so totalAwaken() does not rise with it
        one.entity.heroStar = star;
        EXPECT_EQ(flags.canStar(), can) << star;
    }

    // From here the hero stands at MAX_LEVEL with no ordinary experience and lacks 1000 peak
    // experience. The player's peak level of 9 leaves room above the hero's, and the same count of
    // three potions shows that the peak gap is measured by the same rule.
    player().expValue.peakLevel = 9;
    one.entity.expValue.value = 0;
    one.entity.expValue.setLevel(EmpiricalValueVO::MAX_LEVEL);
    one.entity.expValue.peakValue = one.entity.expValue.peakMaxValue() - 1000;
    EXPECT_TRUE(needs(flags.canUpgrade, 890001, 3)) << "from now on the peak levels rise";
    // Each kind of potion is held alone and removed again, so each of them must be able to light
    // the flag by itself.
    for (const BagVO* potion : bag().getHeroUpgradeItems()) {
        hold(potion->typeId(), 999);
        EXPECT_TRUE(flags.canUpgrade()) << potion->typeId();
        hold(potion->typeId(), 0);
    }
    hold(890001, 999);
    for (const int level : {69, 70}) {
        player().expValue.setLevel(level);
        EXPECT_EQ(flags.canUpgrade(), level == 70) << "the player must have the hero's level";
    }
    // The potions are still held and the player is back at level 70 after the loop above, so it is
    // the equal peak levels, 9 and 9, that end the hint.
    one.entity.expValue.peakLevel = 9;
    EXPECT_FALSE(flags.canUpgrade()) << "as high as the player";
    player().skillPoint = 30;
    for (const bool highest : {false, true}) {
        // The hero is now at MAX_LEVEL, so a skill as high as its owner can still be trained. This
        // is the opposite of the check further up, where the same position gave no hint. The end
        // comes at the skillMaxLevel of each skill.
        for (SkillVO* skill : one.entity.skills()) skill->skillLevel = highest ? skill->skillTBL->skillMaxLevel : one.level();
        EXPECT_EQ(flags.canSkill(), !highest) << "and skills rise beyond the level of their owner";
    }
}

TEST_F(HintsTest, OfAHerosGear)
{
    heroes::HeroVO& one = hero(34);
    const heroes::GuideHeroVO& flags = *one.guideVO;
    const heroes::HeroEntityVO& entity = one.entity;
    const heroes::HeroEquipmentVO& slot = hero(36).equipment[0];
    // One piece of equipment for an empty place is enough for canEquipment. The same flag also
    // stands for the rise in quality, which the next check covers with a hero who needs nothing
    // from the bag.
    EXPECT_TRUE(needs(hero(36).guideVO->canEquipment, slot.itemId, 1));
    EXPECT_TRUE(hero(23).guideVO->canEquipment()) << "all four are worn: the quality can rise";
    const auto& fruit = *one.devilFruitItem.at(0)->tbl;
    EXPECT_TRUE(needs(flags.canDevilFruit, fruit.itemId, 1));
    hold(fruit.itemId, 1);
    // The cap on a fruit depends on the hero's quality, so it is taken from upperLimit at the
    // current quality. The fruit stays in the bag, which leaves the cap as the reason for the dark
    // flag.
    one.entity.dicDevilFruit.at(fruit.fruitId)->value = fruit.upperLimit[one.heroQuality()];
    EXPECT_FALSE(flags.canDevilFruit()) << "the hero has eaten as many as it may";

    // The weapon opens at quality 7 and the wing at quality 8. Below that, needs() fails because
    // the flag stays dark with the full material, and that failure is the expected result. The
    // loop ends at quality 8, which the checks after it rely on.
    for (const int quality : {6, 7, 8}) {
        one.entity.heroQuality = quality;
        EXPECT_EQ(needs(flags.canWonderLevel, entity.wonder.tblLevel->itemId, entity.wonder.tblLevel->itemNum), quality >= 7);
        EXPECT_EQ(needs(flags.canWingStar, entity.wing.tblStar->itemId, entity.wing.tblStar->itemNum), quality >= 8);
    }
    EXPECT_TRUE(needs(flags.canWonderQuality, entity.wonder.tblQuality->itemId[1], entity.wonder.tblQuality->itemNum[1]));
    EXPECT_TRUE(needs(flags.canWingQuality, entity.wing.tblQuality->itemId, entity.wing.tblQuality->itemNum));
    EXPECT_FALSE(roster.heroWing());
    hold(entity.wing.tblQuality->itemId, 999);
    EXPECT_TRUE(roster.heroWing());

    // Place 0 is empty and place 1 wears 912002. An empty place takes 911001 at once, while the
    // worn rune has to be beaten: an equal 912002 gives no hint and 912003 does.
    one.changeRunes(Record::list({0, 912002, 0, 0, 0, 0, 0, 0}));
    EXPECT_TRUE(needs(one.runes[0]->canRune, 911001, 1));
    hold(912002, 1);
    EXPECT_FALSE(flags.canRune()) << "the rune is no better than the one that is worn";
    EXPECT_TRUE(needs(flags.canRune, 912003, 1));
    hold(911001, 1);
    hold(912003, 1);
    EXPECT_TRUE(one.runes[0]->canRune() && one.runes[1]->canRune()) << "each place has its own arrow";
    hold(911001, 0);
    // 912003 is still in the bag here, yet the hint goes out, because a worn rune that cannot be
    // looked up cannot be compared with it. 911001 was removed first so that place 0 cannot light
    // the flag.
    one.changeRunes(Record::list({0, 912099, 0, 0, 0, 0, 0, 0}));
    EXPECT_FALSE(flags.canRune()) << "only the server knows the one that is worn";
}

// Hero 21 has the material for each rise, and hero 22 adds to the totals that they ask for.
struct HeroTotalsTest : GameState {
    // The limits are a parameter so that a derived fixture can lower them to the steps hero 21 has
    // reached. With the default of 9 all six kinds of rise still have room.
    explicit HeroTotalsTest(const char* limits = R"({"HeroStarLimit": 9, "HeroQualityLimit": 9, "HeroWonderLevelLimit": 9,
        "HeroWonderQualityLimit": 9, "HeroWingStarLimit": 9, "HeroWingQualityLimit": 9})")
        : GameState({{"PropHeroStar.json",
                      "id heroCardId heroStar upgradeStarItemId upgradeStarItemNeedNum needTotalExceedStar\n 1 21 6 500 1 3"},
                     {"HeroQualityUpgrade.json", "id heroCardId quality needTotalQuality\n 1 21 8 12"},
                     {"PropHeroWonderLevel.json", "id heroId wonderLevel itemId itemNum needTotalLevel\n 1 21 1 500 1 5"},
                     {"PropHeroWonderQuality.json", "id heroId wonderQuality itemId1 itemNum1 needTotalQuality\n 1 21 1 500 1 6"},
                     {"PropHeroWingStar.json", "id heroId wingStar itemId itemNum needTotalStar\n 1 21 1 500 1 7"},
                     {"PropHeroWingQuality.json", "id heroId wingQuality itemId itemNum needTotalQuality\n 1 21 1 500 1 9"},
                     {"DefineConst.json", limits}})
    {
        // Hero 21 wears all four pieces, so canEquipment can here mean only the rise in quality.
        // Hero 22 starts without values and gets them in the tests.
        push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroStar": 6, "heroQuality": 8, "wonderLevel": 1, "wonderQuality": 1,
            "wingStar": 1, "wingQuality": 1, "equip1": 1, "equip2": 1, "equip3": 1, "equip4": 1}, {"heroCardId": 22}]})");
        // A single item of type 500 pays for any of the five rises that cost material, since each
        // of their rows asks for one. The heroes and the bag are filled before roster.init().
        get<BagCells>().fill(json(R"({"type": 43, "typeId": 500, "itemCount": 1})"));
        roster.init();
    }

    using G = heroes::GuideHeroVO;
    using M = hints::GuideHerosModel;
    struct Case {
        const char *route, *key;
        int enough; // for hero 22
        Flag G::*own;
        Flag M::*roster;
    };
    // The values of hero 22 complete the totals together with hero 21: quality 8 + 4 = 12, weapon
    // level 1 + 4 = 5, weapon quality 1 + 5 = 6, wing star 1 + 6 = 7, wing quality 1 + 8 = 9. For
    // stars 6 and 7 the needed 3 fits counting those above five: 1 + 2.
    const std::array<Case, 6> cases{{{"onHeroQualityChanged", "heroQuality", 4, &G::canEquipment, &M::heroEquipment},
                                     {"onHeroStarChanged", "heroStar", 7, &G::canStar, &M::heroStar},
                                     {"onHeroWonderLevelChanged", "wonderLevel", 4, &G::canWonderLevel, &M::heroWonder},
                                     {"onHeroWonderQualityChanged", "wonderQuality", 5, &G::canWonderQuality, &M::heroWonder},
                                     {"onHeroWingStarChanged", "wingStar", 6, &G::canWingStar, &M::heroWing},
                                     {"onHeroWingQualityChanged", "wingQuality", 8, &G::canWingQuality, &M::heroWing}}};
    M& roster = get<M>();
    const G& own() { return *get<heroes::HerosModel>().getHeroByHeroCardId(21)->guideVO; }
    void second(const Case& c, int value) { push(c.route, text(R"({"heroId": 22, ")", c.key, "\": ", value, "}")); }
};

TEST_F(HeroTotalsTest, LightTheHintOfTheRiseThatAsksForThem)
{
    for (const Case& c : cases)
        for (const int value : {c.enough - 1, c.enough, c.enough - 1}) {
            // The message is about hero 22, but the flags read are those of hero 21, so a change
            // in one hero has to refresh the others. The third pass drops the total again, which
            // keeps this case out of the showDot checks of the next one.
            second(c, value);
            const bool lit = value == c.enough;
            EXPECT_EQ((own().*c.own)(), lit) << c.key << " " << value;
            EXPECT_EQ((roster.*c.roster)(), lit) << c.key << " " << value;
            EXPECT_TRUE(own().showDot() == lit && roster.mainUIBtnNewDot() == lit) << c.key << " " << value;
        }
}

TEST_F(HeroTotalsTest, WeaponAndWingKeepTheirHintWhileEitherRiseIsPossible)
{
    for (const bool backwards : {false, true}) {
        std::vector<Case> all(cases.begin(), cases.end());
        if (backwards) std::ranges::reverse(all);
        // All totals are reached first, then they are taken away one by one. The sign noted after
        // each step tells whether the shared flag still has another reason to be lit.
        for (const Case& c : all) second(c, c.enough);
        std::string lit;
        for (const Case& c : all) {
            second(c, c.enough - 1);
            lit += (roster.*c.roster)() ? "+" : "-";
        }
        // Forwards, quality and star each lose their flag at once, giving "--". The weapon keeps
        // its hint when its level total falls and loses it with the quality total, giving "+-",
        // and the wing does the same. Backwards the wing comes first, then the weapon, then star
        // and quality: "+-", "+-", "--".
        EXPECT_EQ(lit, backwards ? "+-+---" : "--+-+-");
    }
}

struct GrownHeroTest : HeroTotalsTest {
    // The limits equal the steps that hero 21 already has: star 6, quality 8, and 1 for the
    // others.
    GrownHeroTest()
        : HeroTotalsTest(R"({"HeroStarLimit": 6, "HeroQualityLimit": 8, "HeroWonderLevelLimit": 1, "HeroWonderQualityLimit": 1,
            "HeroWingStarLimit": 1, "HeroWingQualityLimit": 1})")
    {
    }
};

TEST_F(GrownHeroTest, HasNothingToRise)
{
    // A value of 99 for hero 22 exceeds all the totals that are asked for, and the material is in
    // the bag, so the limits are what keeps the hero's dot dark.
    for (const Case& c : cases) second(c, 99);
    EXPECT_FALSE(own().showDot());
}

// Hero 21 has what the next step costs, and each kind of step has a limit of its own.
struct HeroStepsTest : GameState {
    HeroStepsTest() : GameState(tables()) {}
    // It is static because the result is needed for the base class, before this object has been
    // built.
    static std::map<std::string, std::string> tables()
    {
        std::map<std::string, std::string> all{
            {"PropHeroStar.json", "id heroCardId heroStar upgradeStarItemId upgradeStarItemNeedNum summonItemNeedNum"},
            {"HeroQualityUpgrade.json", "id heroCardId quality"},
            {"PropHeroQuality.json", "id heroCardId quality"},
            {"PropHeroWonderLevel.json", "id heroId wonderLevel itemId itemNum"},
            {"PropHeroWonderQuality.json", "id heroId wonderQuality itemId1 itemNum1"},
            {"PropHeroWingStar.json", "id heroId wingStar itemId itemNum"},
            {"PropHeroWingQuality.json", "id heroId wingQuality itemId itemNum"}};
        for (auto& [file, table] : all) {
            // The columns are counted from the header before any row is added, since rows contain
            // spaces too. More than three columns means a cost, item 500 once, and more than five
            // adds the price of a summon. For step 2 the star table gets "3 21 2 500 1 1", a
            // quality table just "3 21 2".
            const auto columns = std::ranges::count(table, ' ') + 1;
            for (int step = 0; step < 10; ++step)
                table += text("\n ", step + 1, " 21 ", step, columns > 3 ? " 500 1" : "", columns > 5 ? " 1" : "");
        }
        // The constants are added after the loop, or they would get rows as well. All six limits
        // differ, so a kind that used the limit of another would be noticed. The rows run to step
        // 9, past most limits, so it is not a missing row that ends those rises.
        all["DefineConst.json"] = R"({"HeroWonderLevelLimit": 2, "HeroWonderQualityLimit": 3, "HeroWingStarLimit": 5, "HeroStarLimit": 6,
            "HeroWingQualityLimit": 7, "HeroQualityLimit": 9})";
        return all;
    }
};

TEST_F(HeroStepsTest, EachKindEndsAtItsOwnLimitAndHasItsRowsWhenItIsTold)
{
    // Quality 8 from the start matters for the wing, which opens at that quality. The quality
    // itself is raised as the last kind.
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroStar": 2, "heroQuality": 8, "wonderLevel": 0, "wonderQuality": 0,
        "wingStar": 0, "wingQuality": 0, "equip1": 1, "equip2": 1, "equip3": 1, "equip4": 1}]})");
    get<BagCells>().fill(json(R"({"type": 43, "typeId": 500, "itemCount": 1})"));
    get<hints::GuideHerosModel>().init();
    heroes::HeroVO& hero = *get<heroes::HerosModel>().getHeroByHeroCardId(21);
    using G = heroes::GuideHeroVO;
    using H = const heroes::HeroVO&;
    // The entries hold all that differs between the kinds, so one loop can test them alike. The
    // function `rows` reads the row numbers from the hero itself, which shows whether its table
    // rows moved along with the step.
    const struct {
        const char *route, *key;
        int limit;
        Flag G::*can;
        std::pair<int, int> (*rows)(H); // the steps of the row that holds now, and of the next one
    } KINDS[] = {
        {"onHeroWonderLevelChanged", "wonderLevel", 2, &G::canWonderLevel,
         [](H h) { return std::pair(h.entity.wonder.tblLevel->wonderLevel, h.entity.wonder.tblNextLevel->wonderLevel); }},
        {"onHeroWonderQualityChanged", "wonderQuality", 3, &G::canWonderQuality,
         [](H h) { return std::pair(h.entity.wonder.tblQuality->wonderQuality, h.entity.wonder.tblNextQuality->wonderQuality); }},
        {"onHeroStarChanged", "heroStar", 6, &G::canStar,
         [](H h) { return std::pair(h.tblPropHeroStarVO->heroStar, h.tblPropHeroStarNextVO->heroStar); }},
        {"onHeroWingStarChanged", "wingStar", 5, &G::canWingStar,
         [](H h) { return std::pair(h.entity.wing.tblStar->wingStar, h.entity.wing.tblNextStar->wingStar); }},
        {"onHeroWingQualityChanged", "wingQuality", 7, &G::canWingQuality,
         [](H h) { return std::pair(h.entity.wing.tblQuality->wingQuality, h.entity.wing.tblNextQuality->wingQuality); }},
        {"onHeroQualityChanged", "heroQuality", 9, &G::canEquipment,
         [](H h) { return std::pair(h.tblHeroQualityVO->quality, h.tblHeroQualityNextVO->quality); }},
    };
    for (const auto& kind : KINDS)
        for (const int step : {kind.limit - 1, kind.limit}) {
            Listener screen;
            // The next row never goes beyond the limit. For the weapon level with limit 2, step 1
            // gives the rows 1 and 2, and step 2 gives 2 and 2, although the table has a row for
            // step 3.
            const std::pair rows(step, kind.limit);
            // The listener is added before the push and looks at the hero while the signal is
            // being sent. By then both rows must already be the new ones, or a screen that redraws
            // on the signal would show the old costs.
            hero.signal.add(&screen, [&](int code, const Payload&) { EXPECT_EQ(kind.rows(hero), rows) << kind.key << " " << code; });
            push(kind.route, text(R"({"heroId": 21, ")", kind.key, "\": ", step, "}"));
            EXPECT_EQ(kind.rows(hero), rows) << kind.key;
            EXPECT_EQ(((*hero.guideVO).*kind.can)(), step < kind.limit) << kind.key;
        }
    // One item 500 is in the bag and a summon costs one, so the price alone would allow it. A
    // change of stars must not bring back the summon hint for a hero who is owned.
    push("onHeroStarChanged", R"({"heroId": 21, "heroStar": 1})");
    EXPECT_FALSE(get<hints::GuideHerosModel>().heroSummon()) << "the hero is there already";
}

TEST_F(HintsTest, OfAHeroWhoComesLater)
{
    heroes::HeroVO& stranger = hero(42);
    EXPECT_TRUE(needs(roster.heroSummon, stranger.itemUpgradeStar->typeId(), stranger.tblPropHeroStarVO->summonItemNeedNum));
    // The stones stay in the bag across the summon. The same stock must first light the summon
    // hint, and after the message it must count towards the next star instead.
    hold(stranger.itemUpgradeStar->typeId(), 999);
    push("onSummonHeroData", R"({"heroId":42,"hero":{"heroCardId":42,"heroStar":3,"heroQuality":1,"equip1":0}})");
    EXPECT_FALSE(roster.heroSummon());
    EXPECT_TRUE(stranger.guideVO->canStar());
    EXPECT_TRUE(needs(stranger.guideVO->canEquipment, stranger.equipment[0].itemId, 1));
}

TEST_F(HintsTest, OfArtifactsWaitAtAStep)
{
    const auto& family = get<growth::ArtifactModel>().arrAllArtifact;
    // All artifacts start at level 12, which is past the step at 10. The next lines then put one
    // on the step, one just below it and one at its limit.
    for (const auto& artifact : family) grow(artifact->growUpId, 12);
    grow(family[0]->growUpId, 10);
    grow(family[1]->growUpId, 9);
    grow(family[2]->growUpId, family[2]->limit);
    EXPECT_TRUE(needs(family[1]->canUpgrade, family[1]->base->itemId, family[1]->base->itemNum));
    EXPECT_FALSE(dot("btnSys06"));
    hold(family[0]->base->itemId, 9999);
    // Artifact 3 is between steps and needs only the material. Artifact 0 stands on the step at 10
    // and has to wait while artifact 1 is at 9, and artifact 2 has reached its limit. Once
    // artifact 1 gets to 10, both can go on.
    EXPECT_TRUE(family[3]->canUpgrade() && dot("btnSys06") && !get<hints::GuideArtifactModel>().canMagicBook());
    EXPECT_FALSE(family[0]->canUpgrade() || family[2]->canUpgrade());
    grow(family[1]->growUpId, 10);
    EXPECT_TRUE(family[0]->canUpgrade() && family[1]->canUpgrade());
    grow(family[7]->growUpId, 0);
    EXPECT_TRUE(family[0]->canUpgrade() && !family[7]->canUpgrade()) << "the eighth is closed, so none waits for it";
}

TEST_F(HintDotsTest, TheBagIsFullUntilAnItemLeavesIt)
{
    get<player::PlayerVO>().bagCount = 1;
    const Flag& full = get<hints::GuideModel>().bagFull;
    // This signal starts the bag hint. The bag is still empty, so with one cell the flag has to
    // begin dark.
    get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_DAILY_USES_QUERIED);
    EXPECT_FALSE(full());
    // One item in one cell fills the bag. A second cell must put the flag out without any message
    // about the bag, so the flag has to follow bagCount as well as the items.
    push("onNewItem", R"({"itemData": {"type": 43, "typeId": 7, "itemId": 1}})");
    EXPECT_TRUE(full());
    get<player::PlayerVO>().bagCount = 2;
    EXPECT_FALSE(full()) << "a cell has been bought";
    get<player::PlayerVO>().bagCount = 1;
    push("onRemoveItem", R"({"itemData": {"itemId": 1}})");
    EXPECT_FALSE(full());
    push("onInitBag", R"({"bag": [{"type": 41, "typeId": 8, "itemId": 2, "info": {"pos": 1}}]})");
    EXPECT_TRUE(full());
    const auto place = [](int item) { return player::PlayerModel::keepForPlace(12, 1, item); };
    // The wear and take-off replies do not name the item, so the place kept with the request says
    // what moved: item 2 leaves the bag for the place, and an item of 0 empties the place again.
    reply(network::GatewayRespSignal::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200, "profession": 12})", place(2));
    EXPECT_FALSE(full()) << "it is worn now";
    reply(network::GatewayRespSignal::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, R"({"code": 200})", place(0));
    EXPECT_TRUE(full());
}

struct ArtifactStepsTest : GameState {
    ArtifactStepsTest()
        : GameState({{"Artifact.json", "id growUpId open\n 1 501 1\n 2 502 1"},
                     {"MagicBook.json", "id growUpId\n 1 601\n 2 602"},
                     {"growupbase/base_index", "growUpId level itemId itemNum\n 501 2 7 1\n 501 3 7 1\n 601 2 7 1\n 601 3 7 1"},
                     {"DefineConst.json", R"({"ArtifactUpgradeStep": [2], "MagicBookUpgradeStep": [3], "GrowUpLimit": [
                         {"growUpId": 501, "limitLevel": 9}, {"growUpId": 502, "limitLevel": 9},
                         {"growUpId": 601, "limitLevel": 9}, {"growUpId": 602, "limitLevel": 9}]})"}})
    {
    }
};

TEST_F(ArtifactStepsTest, ArtifactsAndBooksWaitAtStepsOfTheirOwn)
{
    get<BagCells>().fill(json(R"({"type": 43, "typeId": 7, "itemCount": 1})"));
    push("onInitGrowUps", R"({"growUps": []})");
    auto& hints = get<hints::GuideArtifactModel>();
    hints.init();
    std::string lit;
    for (const int level : {2, 3}) {
        for (const int line : {501, 601})
            push("onGrowUpLevelChanged", text(R"({"growUp": {"growUpId": )", line, R"(, "level": )", level, "}}"));
        lit += text(level, hints.canArtifact() ? " artifact" : "", hints.canMagicBook() ? " book" : "", "; ");
    }
    // At level 2 the artifact waits at its step while the book is still below its own. At level 3
    // the artifact is past its step and the book waits, so the two swap places.
    EXPECT_EQ(lit, "2 book; 3 artifact; ") << "the second of each family is still at level 0";
}

TEST_F(HintsTest, OfTheTempleTheDrawsAndTheBag)
{
    // A count of tickets that is missing from the record is not taken as 0: the hint stays dark
    // until the server says that none has been used. The passes end with that state, which the
    // level check after them depends on.
    for (const auto& [tickets, lit] : {std::pair{R"(,"useTickets":1)", false}, {"", false}, {R"(,"useTickets":0)", true}}) {
        push("onInstanceInfoChanged", text(R"({"instanceInfo":{"instanceTypeId":1001)", tickets, "}}"));
        EXPECT_EQ(dot("entry2"), lit) << tickets;
    }
    for (const int level : {69, 70}) {
        player().expValue.setLevel(level);
        EXPECT_EQ(dot("entry2"), level == 70) << "it opens with level 70";
    }
    // With one free cell the first ticket also fills the bag, which lights btnSys03. The second
    // ticket goes beyond the size of the bag, and the hint must hold there too.
    leaveFree(1);
    hold(810205, 1);
    EXPECT_TRUE(dot("rechargeInfo.btnActivity1") && !dot("rechargeInfo.btnActivity2") && dot("btnSys03"));
    hold(810204, 1);
    EXPECT_TRUE(dot("btnSys03")) << "more than full";
    EXPECT_TRUE(dot("rechargeInfo.btnActivity2") && !dot("rechargeInfo.btnActivity3"));
    hold(810207, 1);
    EXPECT_TRUE(dot("rechargeInfo.btnActivity3"));
    for (const int ticket : {810205, 810204, 810207}) hold(ticket, 0);
    EXPECT_FALSE(dot("rechargeInfo.btnActivity1") || dot("btnSys03"));
}

TEST_F(HintsTest, OfRecordsThatComeLast)
{
    auto& gear = get<growth::ArtifactModel>();
    changeAccount("1");
    // The rest needs the login screen, so the test stops here if the button does not appear in
    // time.
    ASSERT_TRUE(until([&] { return find("btnStart"); }));
    for (auto* family : {&gear.arrAllArtifact, &gear.arrAllMagicBook}) family->clear(); // as in a new process
    set(R"({"answer":{"areasrv.infoHandler.askPlayerSkins":{"code":200},"areasrv.infoHandler.askInstanceInfos":{"code":200},
        "areasrv.infoHandler.askGrowUps":{"code":200}}})");
    enters();
    dismissEvents();
    EXPECT_FALSE(own.playerSkin() || dot("entry2"));
    for (const char* late : {"onInitPlayerSkins", "onInitInstanceInfos", "onInitGrowUps"}) set(text(R"({"push":")", late, "\"}").c_str());
    sync();
    // The skin is looked up after the pushes, so the flags are tested against the records that
    // came late. They must follow the bag just as records do that were there at login.
    const auto& skin = *get<player::PlayerSkinModel>().getPlayerSkinDataByID(1201);
    EXPECT_TRUE(needs(own.skin(1201).star, skin.starItem()->typeId(), skin.skinTBL->itemNum));
    EXPECT_TRUE(dot("entry2"));
    for (const auto& artifact : gear.arrAllArtifact) hold(artifact->base->itemId, 9999);
    EXPECT_TRUE(dot("btnSys06"));
}

TEST_F(HintsTest, ShowAtALoginWhatCanBeDoneAlready)
{
    player().vip->setVip(9);
    player().skillPoint = 30;
    heroes::HeroVO& one = hero(34);
    // Quality 8 opens both weapon and wing, the empty runes leave a place for 911001, and a skillQ
    // at level 1 gives the 30 points something to raise.
    one.entity.heroQuality = 8;
    one.changeRunes(Record::list({0, 0, 0, 0, 0, 0, 0, 0}));
    one.entity.skillQ.skillLevel = 1;
    const auto& skins = get<player::PlayerSkinModel>();
    const auto& gear = get<growth::ArtifactModel>();
    for (const auto& place : get<growth::PlaceStrengthenModel>().dicAllPlace) hold(place.base->itemId, 9999);
    for (const auto* family : {&gear.arrAllArtifact, &gear.arrAllMagicBook})
        for (const auto& artifact : *family) hold(artifact->base->itemId, 9999);
    for (const auto* holder : {&skins.skin11, &skins.skin12, &skins.skin13})
        for (const auto& skin : holder->skinList) hold(skin->starItem()->typeId(), 9999);
    for (const int material :
         {810078, 890004, 911001, 810204, 810205, 810207, one.itemUpgradeStar->typeId(), one.devilFruitItem.at(0)->tbl->itemId,
          one.entity.wonder.tblLevel->itemId, one.entity.wing.tblStar->itemId, hero(42).itemUpgradeStar->typeId()})
        hold(material, 9999);
    // The bag is cut to one free cell after all the materials are in, because each hold() above
    // could change how many are free. The equipment then takes the last cell, which lights bagFull
    // along with the three equipment flags.
    leaveFree(1);
    bag().addNewItem(*Record::parse(R"({"itemData": {"type": 41, "typeId": 413001, "itemId": 1, "itemCount": 1, "level": 30,
        "info": {"pos": 1, "baseProp": {"armor": 99999}}}})"));
    push("onInstanceInfoChanged", R"({"instanceInfo":{"instanceTypeId":1001,"useTickets":0}})");

    auto& all = get<hints::GuideModel>();
    const auto& draws = get<hints::GuideLotteryModel>();
    const auto& artifacts = get<hints::GuideArtifactModel>();
    const std::vector<const Flag*> flags{&own.playerUpgrade,
                                         &own.playerSkill,
                                         &own.playerPlaceStrengthen,
                                         &own.player11Equipment,
                                         &own.player12Equipment,
                                         &own.player13Equipment,
                                         &own.player11Skin,
                                         &own.player12Skin,
                                         &own.player13Skin,
                                         &roster.heroSummon,
                                         &roster.heroUpgrade,
                                         &roster.heroSkill,
                                         &roster.heroEquipment,
                                         &roster.heroStar,
                                         &roster.heroWonder,
                                         &roster.heroWing,
                                         &roster.heroFruit,
                                         &roster.heroRune,
                                         &get<hints::GuideInstanceModel>().canTempleOfFaith,
                                         &artifacts.canArtifact,
                                         &artifacts.canMagicBook,
                                         &draws.luckyTurntable,
                                         &draws.deepSeaTreasure,
                                         &draws.gridAdventure,
                                         &all.bagFull};
    // The flags are written as a row of signs, so when the comparison fails, the position of the
    // odd sign tells which flag in the list is wrong.
    const auto lit = [&flags] {
        std::string signs;
        for (const Flag* flag : flags) signs += (*flag)() ? '+' : '-';
        return signs;
    };
    const std::string every(flags.size(), '+');
    EXPECT_EQ(lit(), every);
    all.clearForLogout();
    EXPECT_EQ(lit(), std::string(flags.size(), '-'));
    using network::SessionSignal;
    // Nothing in the bag or the records has changed since the logout cleared the flags. These two
    // signals must therefore make the model work the flags out from the present state, instead of
    // waiting for the next change.
    for (const int queried : {SessionSignal::TYPE_BAG_QUERIED, SessionSignal::TYPE_DAILY_USES_QUERIED})
        get<SessionSignal>().dispatch(queried);
    EXPECT_EQ(lit(), every) << "though nothing has changed since";
}

TEST_F(HintsTest, EndWithTheLogoutAndBeginAnew)
{
    // The points light a hint before the logout, so the dark flags on the login screen show that
    // it was really cleared.
    player().skillPoint = 30;
    changeAccount("1");
    ASSERT_TRUE(until([&] { return find("btnStart"); }));
    EXPECT_FALSE(own.mainUIBtnNewDot() || roster.mainUIBtnNewDot());
    enters();
    dismissEvents();
    EXPECT_TRUE(dot("btnSys01") && dot("btnSys02") && roster.heroSummon());
    // The bag is emptied after the second login. A flag still tied to the bag or the heroes of the
    // first session would stay lit here.
    bag().initItems(Record::list());
    EXPECT_FALSE(roster.heroSummon()) << "the new records are followed";
    look("main");
}

}
