/*
 * Exercises the training panel of the heroes: its frame and tabs, and the feeding of levels,
 * skills, stars and fruits. A test picks the hero and the tab with `train`, presses buttons, and
 * then checks the requests sent, the hero's state and the texts that fly up. Many cases drop,
 * refuse or delay replies, since the panel must neither ask twice nor show one hero's gain over
 * another. Pushes from the server stand for changes that arrive while the panel is open.
 */
#include "game/features/training/HerosTrainLevelMediator.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "support/InGame.h"
#include "support/dots.h"

using namespace engine;
using namespace game;
using ui::UILayerSignal;
using Asked = std::vector<std::string>;

namespace
{

// The values count the tabs from zero, but the names of the buttons do not always follow: `FRUIT`
// belongs to `tab6`, `STAR` to `tab9`.
enum Tab { LEVEL, SKILL, FRUIT = 5, STAR };

struct TrainingTest : InGame {
    heroes::HerosModel& heroes = get<heroes::HerosModel>();
    player::PlayerVO& player = get<player::PlayerVO>();
    int reports = 0; // to the tutorial
    int flown = 0;   // gains that rise as a number

    TrainingTest()
    {
        auto& words = get<ui::FlyWordSignal>();
        words.add(this, [&] { flown += words.type == ui::FlyWordSignal::TYPE_NUMBER_ADD; });
    }
    // The hero and the tab have to be set before the panel opens. The listener is added after
    // that, so reports sent during the opening are not counted. The result stays the hero shown
    // here, even when an arrow button moves on to another.
    heroes::HeroVO& train(int card, int tab)
    {
        heroes.heroCurrShow = heroes.getHeroByHeroCardId(card);
        heroes.showTabbar = tab;
        open(UILayerSignal::TYPE_SHOW_HERO_TRAIN);
        auto& guide = get<guide::GuideCmdSignal>();
        guide.add(this, [&] { reports += guide.type == guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT; });
        return *heroes.heroCurrShow;
    }
    // Whether a press sends nothing and shows the text `why`.
    bool refuses(const char* button, const std::string& why)
    {
        // A text left from an earlier press would pass for the answer to this one.
        pass(5); // what flew before
        served.clear();
        act(button);
        return served.empty() && sees(why);
    }
    // Counts from one, as the fruit ids in the requests do.
    Container& fruit(size_t n)
    {
        auto* list = static_cast<Container*>(static_cast<Container*>(find("fruitFrame"))->child(0));
        return *static_cast<Container*>(list->child(n - 1));
    }
    void pressIn(Container& in, const char* button)
    {
        // Looks the button up anew each time, because a feed can replace it with another. The
        // assertion ends only this helper, not the calling test.
        settle();
        ASSERT_TRUE(findIn(in, button)) << button;
        press(*findIn(in, button));
        sync();
    }
};

}

// Potions are taken slot by slot until the need is met, and the last kind is rounded up to whole
// potions. For 250 with counts 2, 0 and 3, two of the first give 200 and one of the third covers
// the other 50. A need of zero or less still takes one potion, a huge need takes all of them, and
// an empty bag gives an empty list.
TEST(PotionsTest, AreSpentInTheirOrder)
{
    const struct {
        double need;
        std::array<int, 3> counts; // of potions worth 100, 0 and 500
        const char* chosen;
    } CASES[] = {{250, {2, 0, 3}, "0x2 2x1 "}, {250, {9, 0, 3}, "0x3 "},          {200, {2, 0, 3}, "0x2 "}, {0, {0, 0, 3}, "2x1 "},
                 {-5, {0, 4, 0}, "1x1 "},      {1e18, {1, 2, 3}, "0x1 1x2 2x3 "}, {250, {0, 0, 0}, ""}};
    for (const auto& c : CASES) {
        std::array<BagVO, 3> cells;
        for (size_t i = 0; i < cells.size(); ++i) cells[i].setItemCount(c.counts[i]);
        // The fraction does not count: two of these are worth 200 experience, not 201.8.
        cells[0].addExpValue = 100.9;
        cells[2].addExpValue = 500;
        std::string chosen;
        const auto [list, experience] = training::choosePotions({&cells[0], &cells[1], &cells[2]}, c.need);
        double worth = 0;
        // The entries are matched to the slots by order alone, so slots without potions are
        // skipped.
        size_t slot = 0;
        for (const Record& entry : list.items()) {
            while (!c.counts[slot]) ++slot;
            worth += std::floor(cells[slot].addExpValue) * entry["itemCount"].integer();
            chosen += text(slot++, "x", entry["itemCount"].integer(), " ");
        }
        EXPECT_EQ(chosen, c.chosen) << c.need;
        EXPECT_EQ(experience, worth);
    }
}

TEST_F(TrainingTest, TheFrameKeepsItsTabAndTellsTheTutorial)
{
    heroes::HeroVO& hero = train(23, STAR);
    EXPECT_TRUE(find("uihero_star"));
    // The picture of the star tab changes when the hero reaches star 5, so the skin of the
    // disabled button is read again on each call.
    const auto starTab = [&] { return static_cast<ui::AsyncImage*>(static_cast<Button*>(find("tab9"))->skin(Button::DISABLED))->index(); };
    EXPECT_EQ(starTab(), "panels/hero/tab7_hover");
    push("onHeroStarChanged", R"({"heroId": 23, "heroStar": 5})");
    EXPECT_EQ(starTab(), "panels/hero/tab8_hover");

    // A dot counts as shown if its box exists and is either empty or has a visible first child.
    const auto dot = [&] {
        auto* box = static_cast<Container*>(find("uihero_base.tab4.dot"));
        return box && (!box->count() || box->child(0)->visible());
    };
    hero.guideVO->canWingQuality = true;
    EXPECT_TRUE(dot());
    heroes::HeroVO& next = *heroes.getHeroVO(&hero, heroes::HerosModel::NEXT);
    // Both wing hints of the next hero are cleared, so a dot that remained after the arrow press
    // would be that of the hero before.
    next.guideVO->canWingStar = false;
    next.guideVO->canWingQuality = false;
    act("btnArrowRight");
    EXPECT_EQ(heroes.heroCurrShow.get(), &next);
    EXPECT_TRUE(find("uihero_star") && !dot());
    EXPECT_EQ(reports, 1);
    std::string told;
    for (const char* tab : {"tab1", "tab2", "tab2", "tab3", "tab4", "tab5", "tab6", "tab9", "tab7", "btnReturn"}) {
        const int before = reports;
        act(text("uihero_base.", tab));
        // Only a press with exactly one report is noted. The second press on `tab2` is missing
        // from the result because that tab is open already.
        if (reports == before + 1) told += text(tab, " ");
    }
    EXPECT_EQ(told, "tab2 tab5 tab6 tab9 tab7 btnReturn ");

    // Opened without choosing a tab, the panel starts on the levels again, although other tabs
    // were used before.
    open(UILayerSignal::TYPE_SHOW_HERO_TRAIN);
    EXPECT_TRUE(find("uihero_levelup"));
}

TEST_F(TrainingTest, EachTabHasTheDotOfItsOwnHints)
{
    heroes::GuideHeroVO& can = *train(23, LEVEL).guideVO;
    expectOwnDots(*this, {{&can.canUpgrade, "uihero_base.tab1"},
                          {&can.canSkill, "uihero_base.tab2"},
                          {&can.canWonderLevel, "uihero_base.tab3"},
                          {&can.canWingStar, "uihero_base.tab4"},
                          {&can.canEquipment, "uihero_base.tab5"},
                          {&can.canDevilFruit, "uihero_base.tab6"},
                          {&can.canStar, "uihero_base.tab9"},
                          {&can.canRune, "uihero_base.tab7"}});
}

// Goes through the tabs and presses an arrow of the frame on each; a tab lying over the frame
// would swallow the press and leave the same hero shown.
TEST_F(TrainingTest, NoTabCoversTheFrame)
{
    train(23, LEVEL);
    for (const int tab : {2, 3, 4, 5, 6, 9, 7}) {
        act(text("uihero_base.tab", tab));
        const heroes::HeroVO* before = heroes.heroCurrShow.get();
        act("btnArrowRight");
        EXPECT_NE(heroes.heroCurrShow.get(), before) << tab;
    }
    act("btnReturn");
    EXPECT_FALSE(find("uihero_base"));
}

// With no hero to show, the buttons of the frame must do nothing harmful, and the return button
// must still close the panel.
TEST_F(TrainingTest, WithoutHeroesItIsEmptyAndCloses)
{
    heroes.clearForLogout();
    open(UILayerSignal::TYPE_SHOW_HERO_TRAIN);
    for (const char* button : {"uihero_base.tab2", "uihero_base.tab6", "btnArrowLeft", "tab9"}) act(button);
    look();
    EXPECT_FALSE(find("heroSkin"));
    act("btnReturn");
    EXPECT_FALSE(find("uihero_base"));
}

TEST_F(TrainingTest, FeedsLevelsUpToThePlayers)
{
    heroes::HeroVO& hero = train(36, LEVEL);
    look("low");
    EXPECT_TRUE(find("explain") && !find("currLevelProp") && !find("btnUpgrade"));
    act("btn70");
    EXPECT_EQ(asked("useExpPotion"), Asked{R"({"heroId":36,"expPotionList":[{"typeId":810071,"itemCount":1}]})"});
    EXPECT_EQ(shown("heroInfo.level"), "Lv.27");
    // `scr2` marks an item of which there is not enough: the only potion of this kind has just
    // been used.
    EXPECT_TRUE(find("strengSuccess") && find("item5.scr2") && !find("item1.scr2"));
    EXPECT_EQ(flown, 0) << "this potion gives a level, no experience";

    served.clear();
    // 25000 experience are missing, which takes 50 potions of 500.
    act("btnUpgrade"); // 2000 of 27000 are there
    EXPECT_EQ(asked("useExpPotion"), Asked{R"({"heroId":36,"expPotionList":[{"typeId":890001,"itemCount":50}]})"});
    pass(0.25);
    look("fed");
    EXPECT_EQ(reports, 2);

    player.expValue.peakLevel = 0;
    player.expValue.setLevel(31);
    act("btnAutoUpgrade");
    EXPECT_TRUE(find("btnStop"));
    // The feed before brought the hero to level 28. The automatic mode feeds at once and then
    // every 0.2 seconds, so it reaches 31 within these steps and the next attempt ends it.
    for (int i = 0; i < 4; ++i) pass(0.2);
    EXPECT_EQ(hero.level(), 31);
    EXPECT_TRUE(sees("佣兵等级不能超过城主等级") && !find("btnStop"));

    player.expValue.setLevel(70);
    player.expValue.peakLevel = 1;
    // While such a potion is in the bag and the hero is below level 70, `btn70` takes the place of
    // the ordinary button.
    push("onNewItem", R"({"itemData": {"type": 43, "typeId": 810071, "itemId": 9900, "itemCount": 1}})");
    EXPECT_TRUE(find("btn70") && !find("btnUpgrade"));
    push("onHeroLevelChanged", R"({"heroId": 36, "level": 70, "maxExp": 70000})");
    push("onHeroExpChanged", R"({"heroId": 36, "exp": 0})");
    push("onHeroPeakExpChanged", R"({"heroId": 36, "peakExp": 50000})");
    served.clear();
    // 300 potions of 500 are 150000, which together with the 50000 already there make 200000.
    act("btnUpgrade");
    EXPECT_EQ(asked("useExpPotion"), Asked{R"({"heroId":36,"expPotionList":[{"typeId":890001,"itemCount":300}]})"})
        << "for the rest of the first peak level";
}

TEST_F(TrainingTest, FeedsPeakLevelsUntilThePotionsAreGone)
{
    train(34, LEVEL);
    look("peak");
    EXPECT_EQ(shown("currLevelProp"), "当前加成\n力量 +10\n耐力 +25\n攻速 +5\n攻击下限 +40\n攻击上限 +50");
    act("btnUpgrade");
    // Endurance grows by 5 for each peak level: +25 at level 5, and the next level after 6
    // promises 7 × 5 = 35.
    EXPECT_EQ(shown("heroInfo.level") + shown("nextLevelProp.prop2"), "Lv.70(6)耐力 +35");
    // The hero is at peak level 6 too, so equality is enough to refuse, and the automatic mode
    // must not even start.
    player.expValue.peakLevel = 6;
    EXPECT_TRUE(refuses("btnAutoUpgrade", "佣兵巅峰等级不能超过城主巅峰等级"));
    EXPECT_FALSE(find("btnStop"));

    player.expValue.peakLevel = 20;
    act("btnAutoUpgrade");
    pass(2);
    EXPECT_TRUE(refuses("btnUpgrade", "没有道具可供使用"));
    look("dry");
}

TEST_F(TrainingTest, EachFeedOfTheAutomaticModeBringsALevel)
{
    const heroes::HeroVO& hero = train(41, LEVEL);
    const int level = hero.level();
    act("btnAutoUpgrade");
    // Ten steps of 0.2 seconds give ten feeds besides the first. Each step lets the reply arrive,
    // without which the next feed would be held back.
    for (int tick = 0; tick < 10; ++tick) pass(0.2);
    EXPECT_EQ(hero.level(), level + 11) << "at once, and then five times a second";
    EXPECT_EQ(asked("useExpPotion").size(), 11u);
}

// A feed leaves the hero's level and experience unknown until the reply or the matching pushes
// arrive, and feeding on old numbers would waste potions. The wait belongs to the hero, so another
// one can be fed meanwhile.
TEST_F(TrainingTest, FeedsNoMoreUntilItIsKnownWhatCameOfIt)
{
    train(34, LEVEL);
    const auto feeds = [&] { return asked("useExpPotion").size(); };
    push("onHeroPeakExpChanged", R"({"heroId": 34, "peakExp": 50300})");
    set(R"({"drop":{"areasrv.heroHandler.useExpPotion":true}})");
    act("btnAutoUpgrade");
    pass(1);
    EXPECT_EQ(feeds(), 1u);
    act("btnArrowRight");
    // Just longer than one step of the automatic mode, so the other hero gets a single feed.
    pass(0.25);
    act("btnArrowLeft");
    pass(0.5);
    EXPECT_EQ(feeds(), 2u) << "the second request fed the other hero";
    push("onHeroPeakLevelChanged", R"({"heroId": 34, "peakLevel": 6})");
    pass(0.5);
    EXPECT_EQ(feeds(), 2u) << "the experience towards the next level has not arrived yet";
    push("onHeroPeakExpChanged", R"({"heroId": 34, "peakExp": 300})");
    pass(0.5);
    EXPECT_EQ(feeds(), 3u);
    pass(5.5);
    EXPECT_EQ(feeds(), 4u) << "a lost reply is given up";
    EXPECT_EQ(flown, 0);

    set(R"({"drop":{},"refuse":{"areasrv.heroHandler.useExpPotion":1330}})");
    // The fourth feed is given up first. The fifth is refused, the sixth repeats it, and that
    // second refusal in a row ends the automatic mode.
    pass(5.5);
    EXPECT_TRUE(feeds() == 6 && find("btnAutoUpgrade")) << feeds() << ": tried once more";
    EXPECT_EQ(flown, 0);
    set(R"({"refuse":{}})");
    // Catches the flying numbers in a layer of its own, where their position can be read. The
    // layer must not take touches, or it would block the buttons beneath it.
    auto* layer = stage.make<Box>();
    layer->setTouchable(false);
    get<ui::FlyWordSignal>().parent = layer;
    const Rect button = static_cast<Control*>(find("btnUpgrade"))->areaIn(stage);
    act("btnUpgrade");
    EXPECT_EQ(flown, 1);
    EXPECT_NEAR(layer->child(0)->x(), button.x + button.width / 2, 40) << "the number rises from the finger";

    set(R"({"refuse":{"areasrv.heroHandler.useExpPotion":1330}})");
    act("btnAutoUpgrade");
    EXPECT_TRUE(find("btnStop")) << "after a success, one refusal does not end the automatic mode";
    act("btnStop");

    set(R"({"refuse":{},"drop":{"areasrv.heroHandler.useExpPotion":true}})");
    act("btnAutoUpgrade");
    EXPECT_TRUE(find("btnStop"));
    act("btnUpgrade");
    EXPECT_FALSE(find("btnStop")) << "a single feed ends the automatic mode";
    act("btnReturn");
    train(36, LEVEL);
    served.clear();
    act("btn70");
    act("btn70");
    EXPECT_EQ(feeds(), 1u) << "this potion is rare, so a second tap must not use another";
}

TEST_F(TrainingTest, RaisesTheUnlockedSkillsAndTellsTheGain)
{
    heroes::HeroVO& hero = train(22, SKILL);
    // Level 0 means that the skill is still locked, so its row shows the condition instead of a
    // price.
    hero.entity.skillR.skillLevel = 0;
    look("skills");
    EXPECT_TRUE(find("skill4.lockDesc") && !find("skill4.coin") && !find("skill1.lock"));
    EXPECT_EQ(shown("skill1.level.value") + " " + shown("skill1.coin.value"), "30/210 3900");
    const int64_t power = hero.power();
    act("skill1.btnUpgrade");
    EXPECT_EQ(asked("upgradeSkill"), Asked{R"({"heroId":22,"skillId":151,"upgradeCount":1})"});
    // One level costs one skill point, which leaves 35.
    EXPECT_EQ(shown("skill1.level.value") + " " + shown("skillPoint.value").substr(0, 3), "31/210 35(");
    EXPECT_TRUE(hero.power() > power && sees(text("战斗力+", hero.power() - power)));
    pass(0.25);
    look("gain");

    // With the fourth skill locked, the 25 points are spread over three skills. The last request
    // gets 8, so the other two share 17.
    hero.entity.skillR.skillLevel = 0;
    player.skillPoint = 25;
    served.clear();
    act("btnUpgrade2");
    ASSERT_EQ(asked("upgradeSkill").size(), 3u);
    EXPECT_TRUE(asked("upgradeSkill")[2].ends_with(R"("upgradeCount":8})"));
    EXPECT_EQ(reports, 1);

    // The gain of one hero does not fly over the row of the next.
    pass(6);
    ASSERT_FALSE(sees("战斗力+"));
    // The arrow is pressed before the replies are awaited, so the gain arrives when the next hero
    // is already shown.
    touch("skill3.btnUpgrade");
    press(*find("btnArrowRight"));
    sync();
    EXPECT_FALSE(sees("战斗力+"));

    // A refusal does not make an earlier gain fly again.
    act("btnArrowLeft");
    set(R"({"refuse":{"areasrv.heroHandler.upgradeSkill":1330}})");
    player.skillPoint = 5;
    served.clear();
    act("skill3.btnUpgrade");
    EXPECT_EQ(asked("upgradeSkill").size(), 1u);
    EXPECT_FALSE(sees("战斗力+"));
}

TEST_F(TrainingTest, ChecksASkillBeforeItAsks)
{
    heroes::HeroVO& hero = train(22, SKILL);
    // Each row fails by a single condition or at its very edge: 3899 silver is one short of the
    // price. That row has no points either, so silver is checked before points.
    const struct {
        int level, points;
        double silver;
        const char *button, *why;
    } CASES[] = {{30, 0, 3899, "skill1.btnUpgrade", "银币不足"},
                 {30, 0, 3900, "skill1.btnUpgrade", "技能点不足"},
                 {30, 2, 1e9, "btnUpgrade2", "技能点不足"},
                 {38, 9, 1e9, "skill1.btnUpgrade", "技能等级不能超过佣兵等级"},
                 {210, 9, 1e9, "skill1.btnUpgrade", "已达到最大等级"}};
    for (const auto& c : CASES) {
        hero.entity.skillQ.skillLevel = c.level;
        player.skillPoint = c.points;
        player.money->sliverCoin = c.silver;
        EXPECT_TRUE(refuses(c.button, c.why)) << c.why << state();
    }

    // 6001000 milliseconds are 6001 seconds. After one second 6000 remain, shown as 100 minutes,
    // not as hours.
    push("onRestSPInterval", R"({"restSPInterval": 6001000})");
    pass(1);
    EXPECT_EQ(shown("skillPoint.value"), "9(100:00)");
    // Changing tabs and back must neither restart the countdown nor make it skip a second.
    act("uihero_base.tab1");
    act("uihero_base.tab2");
    EXPECT_EQ(shown("skillPoint.value"), "9(100:00)") << "before the next second";
    player.skillPoint = 50;
    EXPECT_EQ(shown("skillPoint.value"), "50(已满)");
    // 209 is the last level that can still be raised, as 210 is the maximum.
    for (const int level : {70, 209}) { // from level 70 on, the hero's own level is no limit
        hero.entity.skillQ.skillLevel = level;
        served.clear();
        act("skill1.btnUpgrade");
        EXPECT_EQ(asked("upgradeSkill").size(), 1u) << level << state();
    }
}

TEST_F(TrainingTest, RaisesAStarUpToItsLimits)
{
    heroes::HeroVO& hero = train(23, STAR);
    look("star");
    EXPECT_EQ(shown("currProp.prop1") + shown("nextProp.prop5") + " " + shown("item1.count"), "敏捷 +252攻击上限 +504 60/40");
    // Makes the two properties differ, so that a mix-up would show. At level 43 the main one is 6
    // × 43 = 258 and endurance 7 × 43 = 301; at level 42 the main one was 6 × 42 = 252.
    const_cast<int&>(hero.tblPropHeroStarVO->incPropEndu) = 7;    // in the tables it equals the main property
    push("onHeroLevelChanged", R"({"heroId": 23, "level": 43})"); // a late push, caused on the previous tab
    EXPECT_EQ(shown("currProp.prop1") + shown("currProp.prop2") + shown("nextProp.prop5"), "敏捷 +258耐力 +301攻击上限 +516");
    hero.itemUpgradeStar->setItemCount(40);
    player.money->sliverCoin = 39999;
    EXPECT_TRUE(refuses("btnUpgrade1", "本次操作需要消耗40000银币") && find("item2.scr2"));
    player.money->sliverCoin = 40000; // just enough of both
    act("btnUpgrade1");
    EXPECT_EQ(asked("upgradeStar"), Asked{R"({"heroId":23})"});
    EXPECT_EQ(hero.heroStar(), 5);
    // The 40 cards are used up, so the first item is marked. From star 5 on, another button takes
    // over with costs of its own.
    EXPECT_TRUE(find("strengSuccess") && find("item1.scr2") && !find("btnUpgrade1"));
    EXPECT_TRUE(refuses("btnUpgrade2", "缺少剑客青岚"));
    look("awaken");
    // The upgrade buttons were pressed three times and two of these presses were refused, so a
    // refusal is reported as well.
    EXPECT_EQ(reports, 3);

    // Star 9 is the fourth awakening, as they count from star 5. The total of all heroes must
    // reach 5, so hero 21 at star 6 adds the one that is missing.
    push("onHeroStarChanged", R"({"heroId": 23, "heroStar": 9})");
    EXPECT_EQ(shown("upgradeLimit"), "佣兵总觉醒阶数达到5可继续觉醒(4/5)");
    look("limit");
    EXPECT_FALSE(find("btnUpgrade2") || find("item1") || find("item2")) << "there is nothing to pay";
    push("onHeroStarChanged", R"({"heroId": 21, "heroStar": 6})");
    EXPECT_TRUE(find("btnUpgrade2") && !find("upgradeLimit"));
    push("onHeroStarChanged", R"({"heroId": 23, "heroStar": 14})");
    EXPECT_EQ(shown("upgradeLimit"), "已达上限");
    EXPECT_FALSE(find("btnUpgrade2") || find("item1") || find("item2"));
}

TEST_F(TrainingTest, AStarRaisesTheMainPropertyOfEachHero)
{
    for (const auto& [card, line] : {std::pair{25, "力量 +175"}, {23, "敏捷 +252"}, {22, "智力 +190"}}) {
        train(card, STAR);
        EXPECT_EQ(shown("currProp.prop1"), line) << card;
        act("btnReturn");
    }
}

TEST_F(TrainingTest, ANewStarIsCelebratedOnlyOverItsHero)
{
    train(23, STAR);
    touch("btnUpgrade1");
    press(*find("btnArrowRight"));
    sync();
    EXPECT_EQ(asked("upgradeStar").size(), 1u);
    EXPECT_FALSE(find("strengSuccess")) << "the reply came after the next hero was shown";
}

TEST_F(TrainingTest, EachRequestNamesTheHeroButAFruitItsCard)
{
    // Gives the hero an id that differs from its card number 23, so the requests reveal which of
    // the two they carry. The replies are dropped, because only what was asked matters here.
    train(23, LEVEL).heroId = 1023;
    set(R"({"drop":{"areasrv.heroHandler.*":true}})");
    for (const char* button : {"btn70", "uihero_base.tab2", "skill1.btnUpgrade", "uihero_base.tab9", "btnUpgrade1", "uihero_base.tab6"})
        act(button);
    pressIn(fruit(1), "btnUse");
    std::string named;
    for (const char* route : {"useExpPotion", "upgradeSkill", "upgradeStar", "upgradeDevilFruit"})
        for (const std::string& request : asked(route)) named += text((*Record::parse(request))["heroId"].integer(), " ");
    EXPECT_EQ(named, "1023 1023 1023 23 ");
}

TEST_F(TrainingTest, TheTitlesOfAStarMayStandInAGroup)
{
    deepen("uihero_star", "currProp");
    train(23, STAR);
    EXPECT_TRUE(find("currProp.scr1") && !find("currProp.scr2")) << "the stars have not run out yet";
}

TEST_F(TrainingTest, FeedsFruitsWhileTheButtonIsHeld)
{
    heroes::HeroVO& hero = train(23, FRUIT);
    look("fruits");
    const int64_t power = hero.power();
    pressIn(fruit(1), "btnUse");
    EXPECT_EQ(asked("upgradeDevilFruit"), Asked{R"({"heroId":23,"fruitId":1,"num":1})"});
    EXPECT_GT(hero.power(), power);

    // Kept as a point on the stage, so the finger can stay there although the button itself may be
    // replaced.
    const Point button = findIn(fruit(1), "btnUse")->toStage({20, 20});
    stage.touch(Touch::BEGAN, button);
    // Holding for 1.1 seconds feeds twice, which makes three with the single press before.
    pass(1.1);
    stage.touch(Touch::ENDED, button);
    pass(1);
    EXPECT_EQ(asked("upgradeDevilFruit").size(), 3u);
    stage.touch(Touch::BEGAN, button);
    pass(4);
    stage.touch(Touch::ENDED, button);
    EXPECT_EQ(asked("upgradeDevilFruit").size(), 8u); // all there were
    // Each fruit gives 2 strength, so 28 eaten make 56. With none left, the button offers to get
    // more.
    EXPECT_EQ(fruit(1).shownText(), "力量之果\n力量 +56\n28/50\n获 取");

    push("onNewItem", R"({"itemData": {"type": 43, "typeId": 830001, "itemId": 9900, "itemCount": 3}})");
    EXPECT_TRUE(findIn(fruit(1), "btnUse"));
    int wanted = 0;
    auto& quickBuy = get<QuickBuySignal>();
    quickBuy.add(this, [&] { wanted = quickBuy.obj.integer(); });
    pressIn(fruit(2), "btnGet");
    EXPECT_EQ(wanted, 830002);
}

TEST_F(TrainingTest, EachPressFeedsAFruitHoweverLongItLasts)
{
    train(23, FRUIT);
    // `beside` lies outside the button, while `moved` is 25 higher and still on it: 30 − 25 = 5.
    const Point button = findIn(fruit(1), "btnUse")->toStage({20, 30}), beside = button + Point{0, -200}, moved = button + Point{0, -25};
    // A list too low for its rows can be scrolled, so scrolling competes with the held button for
    // the finger.
    static_cast<Control*>(static_cast<Container*>(find("fruitFrame"))->child(0))->setSize(556, 300); // not all fit in
    // Up to 0.8 seconds a press feeds once, at 1.1 seconds twice. Released beside the button after
    // 0.6 seconds it feeds nothing, so a short press feeds on release and not before.
    const struct {
        double seconds;
        Point end;
        size_t fed;
    } CASES[] = {{0.4, button, 1}, {0.6, button, 1}, {0.7, button, 1}, {0.8, button, 1},
                 {1.1, button, 2}, {0.6, button, 1}, {0.6, beside, 0}, {0.6, moved, 1}};
    for (const auto& c : CASES) {
        served.clear();
        stage.touch(Touch::BEGAN, button);
        pass(c.seconds);
        stage.touch(Touch::MOVED, c.end);
        stage.touch(Touch::ENDED, c.end);
        // Waits after the release, so that a feed still running on a timer would be counted.
        pass(1);
        EXPECT_EQ(asked("upgradeDevilFruit").size(), c.fed) << c.seconds;
    }
    served.clear();
    stage.touch(Touch::BEGAN, button);
    pass(0.6);
    stage.takeTouch(0, &stage);
    pass(1);
    EXPECT_EQ(asked("upgradeDevilFruit").size(), 0u) << "something else took the finger over";
}

TEST_F(TrainingTest, AHeldButtonStopsAtTheCap)
{
    train(41, FRUIT);
    const Point button = findIn(fruit(5), "btnUse")->toStage({20, 20});
    stage.touch(Touch::BEGAN, button);
    pass(5);
    stage.touch(Touch::ENDED, button);
    // Presses once more at the cap of ten, which must not send an eleventh request.
    pressIn(fruit(5), "btnUse");
    EXPECT_EQ(asked("upgradeDevilFruit").size(), 10u);
}

TEST_F(TrainingTest, FeedsTenFruitsAtMostAndNoneAboveTheCap)
{
    train(36, FRUIT);
    for (int taps = 0; taps < 2; ++taps) act("batch"); // on, and off again
    pressIn(fruit(5), "btnUse");
    act("batch");
    // One of the fifth fruit was eaten above and its cap is 10, so the batch is cut to 9. The
    // second press on it finds no room and sends nothing.
    for (const size_t n : {4, 5, 5}) pressIn(fruit(n), "btnUse10");
    EXPECT_EQ(asked("upgradeDevilFruit"), (Asked{R"({"heroId":36,"fruitId":5,"num":1})", R"({"heroId":36,"fruitId":4,"num":4})",
                                                 R"({"heroId":36,"fruitId":5,"num":9})"}));
    EXPECT_TRUE(fruit(5).shownText().starts_with("会心之果\n暴击率 +1.00%\n10/10"));
    look();
    get<BagCells>().getItemsByTypeId(830005)->setItemCount(0);
    EXPECT_TRUE(findIn(fruit(5), "btnUse10") && !findIn(fruit(5), "btnGet")) << "a hero who has eaten all needs no more";

    // The higher quality raises the cap from 10 to 20, and the open tab must show it without being
    // opened again.
    push("onHeroQualityChanged", R"({"heroId": 36, "heroQuality": 2})"); // a late push, caused on the previous tab
    EXPECT_TRUE(fruit(5).shownText().starts_with("会心之果\n暴击率 +1.00%\n10/20")) << "the fruits are used up, but their limit has risen";
}
