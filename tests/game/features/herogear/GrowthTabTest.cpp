#include "Gear.h"
#include "game/features/herogear/GrowthKind.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "support/GameState.h"
#include "support/dots.h"

using namespace engine;
using namespace game;

struct GrowthTabTest : Gear {
    void stand(int card, const char* what, int value) // lets the server change a hero's value, such as "WonderLevel"
    {
        const std::string key = char(std::tolower(what[0])) + std::string(what + 1);
        push(text("onHero", what, "Changed"), text(R"({"heroId":)", card, ",\"", key, "\":", value, "}"));
    }
    bool canPress() { return dynamic_cast<Control&>(*find("btnUpgrade")).enabled(); }
    std::string warning() { return find("upgradeLimit") ? shown("upgradeLimit") : ""; }
};

TEST_F(GrowthTabTest, AWeaponIsStrengthenedAndAdvanced)
{
    train(22, WEAPON);
    look("weapon");
    std::set<float> heights;
    for (int i = 0; i < 40; ++i) {
        play(0.1, 0.1);
        heights.insert(find("showDetail.pic")->y());
    }
    EXPECT_NEAR(*heights.rbegin() - *heights.begin(), 30, 2) << "it floats up and down";
    const int64_t power = hero().power();
    EXPECT_EQ(shown("item1.itemNum"), "160/6");
    hero().heroId = 1022; // the requests name the card
    act("btnUpgrade");
    EXPECT_EQ(asked("upgradeWonderLevel"), Sent{R"({"heroId":22})"});
    EXPECT_EQ(shown("frame1.prop2") + shown("frame2.prop2") + shown("item1.itemNum"), "耐力 +100耐力 +120154/7");
    EXPECT_GT(hero().power(), power);
    EXPECT_TRUE(find("strengSuccess"));

    act("uihero_weapon.tab2");
    act("btnUpgrade");
    EXPECT_EQ(asked("upgradeWonderQuality"), Sent{R"({"heroId":22,"autoBuy":0})"});
    EXPECT_EQ(shown("frame1.prop2"), "真实伤害 +30");
    turnTo(23);
    EXPECT_EQ(warning(), "佣兵品质达到橙色+2才能进阶") << "the next hero shows on the same page";
    EXPECT_FALSE(canPress() || find("item1"));
    pass(1.5);
    look("locked");
    for (const int quality : {6, 7}) {
        push("onHeroQualityChanged", text(R"({"heroId":23,"heroQuality":)", quality, "}"));
        EXPECT_EQ(canPress() && find("item1"), quality == 7);
    }
    act("uihero_base.tab4");
    EXPECT_EQ(warning(), "佣兵品质达到橙色+3才能强化");
    push("onHeroQualityChanged", R"({"heroId":23,"heroQuality":8})");
    EXPECT_EQ(warning(), "");
}

TEST_F(GrowthTabTest, EachDotHasItsOwnReason)
{
    train(22, WEAPON);
    heroes::GuideHeroVO& can = *hero().guideVO;
    expectOwnDots(*this, {{&can.canWonderLevel, "uihero_weapon.tab1"}, {&can.canWonderQuality, "uihero_weapon.tab2"}});
    act("uihero_base.tab4");
    expectOwnDots(*this, {{&can.canWingStar, "uihero_wing.tab1"}, {&can.canWingQuality, "uihero_wing.tab2"}});
}

TEST_F(GrowthTabTest, ASuccessPlaysOnlyOverItsHero)
{
    train(22, WEAPON);
    act("btnUpgrade");
    ASSERT_TRUE(find("strengSuccess"));
    turnTo(23);
    EXPECT_FALSE(find("strengSuccess"));
    turnTo(22);
    touch("btnUpgrade");
    turnTo(23);
    sync();
    EXPECT_EQ(asked("upgradeWonderLevel").size(), 2u);
    EXPECT_FALSE(find("strengSuccess")) << "the reply came after the next hero was shown";
}

TEST_F(GrowthTabTest, ThePriceIsCheckedAndFollowed)
{
    train(22, WING);
    silver(8999);
    EXPECT_TRUE(refuses("btnUpgrade", "银币不足"));
    hold(800009, 3);
    EXPECT_TRUE(refuses("btnUpgrade", "升级材料不足"));
    EXPECT_TRUE(find("item1.scr2") && find("item2.scr2"));
    look("short");
    hold(800009, 4);
    silver(9000);
    EXPECT_FALSE(find("item1.scr2") || find("item2.scr2"));
    act("btnUpgrade");
    EXPECT_EQ(asked("upgradeWingStar"), Sent{R"({"heroId":22})"});
    EXPECT_EQ(shown("frame1.prop1"), "耐力 +72");
    EXPECT_TRUE(find("strengSuccess"));
    act("uihero_wing.tab2");
    hold(800010, 2);
    EXPECT_TRUE(refuses("btnUpgrade", "材料不足"));
}

TEST_F(GrowthTabTest, LimitsAndTotalsBarAStep)
{
    train(22, WEAPON);
    const int64_t others = roster.totalWonderLevel() - 4;
    const std::pair<int, std::string> cases[] = {
        {0, ""}, {30, "等级已达上限"}, {20, text("佣兵专属总强化等级达到80可继续强化(", others + 20, "/80)")}, {10, ""}};
    for (const auto& [level, told] : cases) {
        stand(22, "WonderLevel", level);
        EXPECT_EQ(warning(), told);
        EXPECT_EQ(canPress(), told.empty());
        EXPECT_EQ(shown("frame1.prop1").empty(), level == 0);
    }
    stand(22, "WonderLevel", 20);
    ASSERT_FALSE(canPress());
    stand(35, "WonderLevel", 80 - int(roster.totalWonderLevel()));
    EXPECT_TRUE(canPress()) << "the total has just been reached";

    act("uihero_weapon.tab2");
    stand(22, "WonderQuality", 6);
    EXPECT_EQ(warning(), text("佣兵专属总进阶等级达到12可继续进阶(", roster.totalWonderQuality(), "/12)"));

    act("uihero_base.tab4");
    stand(22, "WingStar", 20);
    EXPECT_EQ(warning(), text("佣兵翅膀总强化等级达到80可继续强化(", roster.totalWingStar(), "/80)"));
    act("uihero_wing.tab2");
    stand(22, "WingQuality", 6);
    EXPECT_EQ(warning(), text("佣兵翅膀总进阶等级达到12可继续进阶(", roster.totalWingQuality(), "/12)"));
    stand(35, "WingQuality", 10);
    EXPECT_EQ(warning(), "") << "another hero has raised the total";
    stand(22, "WingQuality", -5);
    EXPECT_FALSE(canPress() || find("item1")) << "there is no such row";
}

TEST_F(GrowthTabTest, TheWingsLooksAreBrowsed)
{
    train(22, WING);
    const auto preview = [&] {
        settle();
        const auto& clip = dynamic_cast<ui::EffectMovieClip&>(*dynamic_cast<Container&>(*find("showDetail.pic")).child(0));
        return text(clip.clip()->frameCount(), find("explain") ? shown("explain") : "");
    };
    EXPECT_EQ(preview(), "3");
    look("wing");
    act("btnRightArrow");
    EXPECT_EQ(preview(), "1进阶+3可解锁");
    look("preview");
    hero().heroId = 1022; // the requests name the card
    act("btnUpgrade");
    EXPECT_EQ(asked("upgradeWingStar"), Sent{R"({"heroId":22})"});
    EXPECT_EQ(preview(), "1进阶+3可解锁") << "a new star changes no look";
    for (int i = 0; i < 9; ++i) act("btnRightArrow");
    EXPECT_EQ(preview(), "1进阶+10可解锁");
    act("uihero_wing.tab2");
    act("btnUpgrade");
    EXPECT_EQ(asked("upgradeWingQuality"), Sent{R"({"heroId":22,"autoBuy":0})"});
    EXPECT_EQ(preview(), "3") << "the new look";
    turnTo(35);
    act("btnLeftArrow");
    EXPECT_EQ(preview(), "3") << "the first look is free";
    act("btnRightArrow");
    EXPECT_EQ(preview(), "1进阶+2可解锁");
}

struct GrowthKindTest : GameState {
    GrowthKindTest()
        : GameState({{"PropHeroStar.json", "id heroCardId heroStar\n 1 21 1"},
                     {"DefineConst.json",
                      R"({"HeroWonderLevelLimit":3,"HeroWonderQualityLimit":4,"HeroWingStarLimit":5,"HeroWingQualityLimit":6})"}})
    {
    }
};

TEST_F(GrowthKindTest, EachLineHasALimitOfItsOwn)
{
    push("onInitHeroes", R"({"heroes": []})");
    const heroes::HeroVO& hero = *get<heroes::HerosModel>().getHeroByHeroCardId(21);
    std::vector<int> limits;
    for (const auto* kind : {&herogear::WEAPON, &herogear::WING})
        for (const auto line : {herogear::STRENGTH, herogear::QUALITY}) limits.push_back(kind->step(hero, line).limit);
    EXPECT_EQ(limits, (std::vector{3, 4, 5, 6}));
}
