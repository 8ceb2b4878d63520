/*
 * Presses buttons on the player's panel and checks three results: the requests that went out, the
 * labels on screen and the player's record. The fixture opens the panel before the body of a test
 * runs, so a test starts at the first tab and moves on by pressing tabs and profession buttons.
 * Requests gather in a log that reading does not empty, so a test clears it where it wants to see
 * just the later ones.
 */
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "support/InGame.h"
#include "support/dots.h"

using namespace game;
using Asked = std::vector<std::string>;

namespace
{

struct LevelAndSkillTest : InGame {
    player::PlayerVO& player = get<player::PlayerVO>();
    LevelAndSkillTest() { open(ui::UILayerSignal::TYPE_SHOW_PLAYER); }
};

}

TEST_F(LevelAndSkillTest, ScrollsRaiseThePeakLevel)
{
    look("level");
    act("btnProf12");
    EXPECT_EQ(asked("askPlayer"), (Asked{R"({"profession":11})", R"({"profession":12})"}));
    EXPECT_EQ(shown("currLevelProp"), "当前加成\n力量 +60\n耐力 +100\n攻速 +20\n攻击下限 +240\n攻击上限 +300");

    // Without this the askPlayer check after the push would still find the two requests from
    // above.
    served.clear();
    act("btnUse");
    act("btnBatch");
    EXPECT_EQ(asked("useItem"), (Asked{R"({"typeId":810078,"itemCount":1})", R"({"typeId":810078,"itemCount":4})"}));
    EXPECT_EQ(player.expValue.peakValue(), 985200);
    EXPECT_TRUE(find("item1.scr2"));
    act("btnUse");
    EXPECT_TRUE(sees("道具数量不足"));

    push("onPlayerPeakLevelUpgrade", R"({"peakLevel": 21})");
    EXPECT_EQ(shown("heroInfo.level") + shown("nextLevelProp.prop1"), "Lv.70(21)力量 +66");
    EXPECT_EQ(asked("askPlayer"), Asked{R"({"profession":12})"});
    EXPECT_TRUE(find("strengSuccess"));
}

TEST_F(LevelAndSkillTest, EachDotHasItsOwnReason)
{
    auto& can = get<hints::GuidePlayerModel>();
    act("uiplayer_base.tab3");
    // Each pair joins one flag to the control whose dot it lights. The tab is opened first,
    // because its buttons have to be on screen.
    expectOwnDots(*this,
                  {{&can.player11Equipment, "btnProf11"}, {&can.player12Equipment, "btnProf12"}, {&can.player13Equipment, "btnProf13"}});
    act("uiplayer_base.tab4");
    expectOwnDots(
        *this,
        {{&can.player11Skin, "uiplayer_skin.btn1"}, {&can.player12Skin, "uiplayer_skin.btn2"}, {&can.player13Skin, "uiplayer_skin.btn3"}});
    // The flags of profession 11's equipment and skin appear a second time: they light the tab as
    // well as the button inside it.
    expectOwnDots(*this, {{&can.playerUpgrade, "uiplayer_base.tab1"},
                          {&can.playerSkill, "uiplayer_base.tab2"},
                          {&can.player11Equipment, "uiplayer_base.tab3"},
                          {&can.player11Skin, "uiplayer_base.tab4"},
                          {&can.playerPlaceStrengthen, "uiplayer_base.tab5"}});
}

TEST_F(LevelAndSkillTest, BelowLevel70ThereIsOneProfessionAndNoPeak)
{
    player.expValue.peakLevel = 0;
    player.expValue.setLevel(56);
    sync();
    served.clear();
    act("btnProf13");
    look();
    EXPECT_TRUE(sees("达到Lv.70可解锁新职业") && find("explain") && !find("currLevelProp"));
    EXPECT_EQ(served, "");

    act("uiplayer_base.tab2");
    act("skill1.btnUpgrade");
    EXPECT_TRUE(sees("技能等级不能超过城主等级"));
}

TEST_F(LevelAndSkillTest, RaisesTheSkillsOfTheShownProfession)
{
    act("uiplayer_base.tab2");
    act("btnProf12");
    look("skills");
    EXPECT_EQ(shown("skill1.level.value"), "56/160");
    // Four skills share 25 points evenly: 6 levels each use 24 and one point is left. The first
    // skill goes from 56 to 62.
    player.skillPoint = 25;
    act("btnUpgrade2");
    ASSERT_EQ(asked("upgradeSkill").size(), 4u);
    for (const std::string& request : asked("upgradeSkill"))
        EXPECT_TRUE(request.ends_with(R"("upgradeCount":6,"profession":12,"skinId":1201})")) << request;
    EXPECT_EQ(shown("skill1.level.value") + " " + shown("skill4.level.value"), "62/160 41/160");
    EXPECT_TRUE(sees("战斗力+72"));
    act("skill1.icon");
    EXPECT_TRUE(sees("技能等级: 62/")) << state();
    act("skill1.icon"); // closes the tip
    act("btnProf11");
    EXPECT_EQ(shown("skill1.level.value"), "62/160");
    // With the level at 160 and plenty of coins, the maximum is the reason left for a refusal.
    player.profession(11)->skillQ.skillLevel = 160;
    player.money->sliverCoin = 1e9;
    act("skill1.btnUpgrade");
    EXPECT_TRUE(sees("已达到最大等级")) << "the player's own limit";
}

TEST_F(LevelAndSkillTest, AProfessionShowsWhenItsRecordHasCome)
{
    // Opening the tab has to bring the record back before a skill can be raised.
    player.forgetProfessions();
    act("uiplayer_base.tab2");
    EXPECT_TRUE(player.profession(11));
    act("skill1.btnUpgrade");
    EXPECT_TRUE(sees("战斗力+12"));
}
