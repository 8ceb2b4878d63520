/*
 * Tests the skin tab of the player's panel: the list of skins, the three profession buttons and
 * the inner tabs for info, stars, quality and awakening. The skin being looked at and the skin
 * being worn are separate, and a test moves the first by pressing an entry of the list. Presses
 * lead to requests whose answers change the skin's data, and the open page is then compared with
 * the new values. Some tests change that data directly or by a push, to reach states that the
 * buttons alone would not give.
 */
#include "engine/controls/ScrollContainer.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "support/OnPlayerScreen.h"

using namespace engine;
using namespace game;

namespace
{

struct SkinTabTest : OnPlayerScreen {
    SkinTabTest() : OnPlayerScreen("tab4") {}
    bool enabled(const char* control) { return dynamic_cast<Control&>(*find(control)).enabled(); }
    bool lit(const std::string& control) { return find(control + ".dot"); }
};

}

TEST_F(SkinTabTest, WearingASkinMovesTheMark)
{
    look("info");
    EXPECT_EQ(pictureOf("skinPic.skinName") + pictureOf("skinInfo.nameRes"),
              "panels/playerSkin/skinName_1100panels/playerSkin/skinName_1100")
        << "one skin, though another is worn";
    // The mark scr1 belongs to the skin that is worn. It sits on 1101 while 1100 is looked at, and
    // moves to 1100 once the button has been pressed.
    EXPECT_TRUE(find("skin1101.scr1") && !find("skin1100.scr1"));
    EXPECT_TRUE(find("skin1101.scr2") && !find("skin1100.scr2"));
    EXPECT_TRUE(wraps("skinInfo.des.tips"));
    act("skinInfo.btnUse");
    EXPECT_EQ(asked("changeSkin"), Asked{R"({"skinId":1100})"});
    EXPECT_TRUE(find("skin1100.scr1") && !find("skin1101.scr1"));
    EXPECT_FALSE(enabled("skinInfo.btnUse"));

    auto& list = dynamic_cast<ScrollContainer&>(*dynamic_cast<Container&>(*find("skinList.blank")).child(0));
    // The lower height makes the list longer than its window, so that scrolling to the end really
    // moves it. Otherwise the check for position 0 after the change of profession would prove
    // nothing.
    list.setHeight(200);
    list.scrollToEnd();
    act("uiplayer_skin.btn3");
    EXPECT_EQ(list.position().y, 0);
    EXPECT_TRUE(find("skin1301.scr1") && !find("skin1100"));
    act("uiplayer_base.tab5");
    act("uiplayer_base.tab4");
    EXPECT_TRUE(find("skin1100"));
}

TEST_F(SkinTabTest, ActivatesASkinAndCelebratesOnlyOverIt)
{
    // Activating a skin uses the same request as raising its stars, and the skin then stands at
    // one star.
    act("skin1102");
    act("btnUnlock");
    act("btnUpgrade1");
    EXPECT_EQ(asked("upgradeSkinLevel"), Asked{R"({"skinId":1102})"});
    EXPECT_EQ(pictureOf("title1.star1") + pictureOf("title1.star2"), "commons/others/bigstar1commons/others/bigstar0");
    EXPECT_TRUE(find("strengSuccess"));
    act("skin1101");
    EXPECT_FALSE(find("strengSuccess")) << "the success belongs to the other skin";
    act("skin1102");
    // Two items are held and twenty are needed, so the next press is refused on the spot. The log
    // still holds the one request of the activation.
    EXPECT_EQ(shown("upgradeInfo.itemCount"), "2/20");
    act("btnUpgrade2");
    EXPECT_TRUE(sees("道具不足,无法完成操作！"));
    EXPECT_EQ(asked("upgradeSkinLevel").size(), 1u);
    pass(3);
    look("star");
}

TEST_F(SkinTabTest, SaysWhatASkinLacks)
{
    act("skin1103");
    act("btnUnlock");
    EXPECT_EQ(shown("vipLimit"), "(达到VIP5可激活)");
    look("locked");
    act("btnUpgrade1");
    EXPECT_TRUE(sees("达到VIP5可激活"));

    act("skin1102");
    act("uiplayer_skin.tab3");
    act("btnUpgrade4");
    EXPECT_TRUE(sees("皮肤尚未激活，无法进阶！"));

    act("uiplayer_skin.tab2");
    // A refused tab must not become the current one. The current tab is disabled, so finding tab2
    // disabled shows that the page has not changed.
    act("uiplayer_skin.tab4");
    EXPECT_TRUE(sees("皮肤达到7星后才能觉醒！"));
    EXPECT_FALSE(enabled("uiplayer_skin.tab2")) << "the tab stays";
    act("alert.ok");
    EXPECT_EQ(served, "");
}

TEST_F(SkinTabTest, AnotherProfessionBeginsWithTheInfo)
{
    act("uiplayer_skin.tab2");
    act("uiplayer_skin.btn3");
    EXPECT_TRUE(find("skinInfo") && !find("upgradeInfo"));
}

TEST_F(SkinTabTest, QualityMayCostAnotherItemThanAStar)
{
    // With its usual item the same press sends riseGrowUp, as the test of quality further down
    // shows. With this one nothing goes out, so name and check both follow the item set for
    // quality.
    get<player::PlayerSkinModel>().getPlayerSkinDataByID(1100)->setQualityItem(get<BagCells>().getItemsByTypeId(830002));
    act("uiplayer_skin.tab3");
    EXPECT_EQ(shown("upgradeInfo.itemName"), "敏捷之果");
    act("btnUpgrade4");
    EXPECT_EQ(asked("riseGrowUp"), Asked{});
}

TEST_F(SkinTabTest, AProfessionMayHaveFewerSkinsAndASkinFewerTalents)
{
    const auto& skins = get<player::PlayerSkinModel>().skin13.skinList;
    // Skins point to their table rows. The changed copies are static so that they outlive this
    // function, and the real rows stay as they are.
    static tables::TBLPlayerSkinNameVO first, last;
    first = *skins.front()->skinName;
    // A zero in the sixth cell takes away the sixth talent, so genius5 is drawn and genius6 stays
    // empty.
    first.tips.cells[5] = 0;
    skins.front()->skinName = &first;
    last = *skins.back()->skinName;
    last.openTime = 9999;
    skins.back()->skinName = &last;
    act("uiplayer_skin.btn3");
    EXPECT_NE(drawn("genius.genius5"), "");
    EXPECT_EQ(drawn("genius.genius6"), "");
    const auto& list = dynamic_cast<Container&>(*dynamic_cast<Container&>(*find("skinList.blank")).child(0));
    int visible = 0;
    // Hidden entries remain children of the list, so the visible ones are counted and not the
    // children. The skin whose openTime was changed is the one left out.
    for (size_t i = 0; i < list.count(); ++i) visible += list.child(i)->visible();
    EXPECT_EQ(visible, 3) << "a skin of the profession that was shown before";
}

TEST_F(SkinTabTest, TheLastStarPromisesNoFurtherRise)
{
    act("uiplayer_skin.tab2");
    look("last star");
    EXPECT_TRUE(find("btnUpgrade0"));
    EXPECT_NE(shown("newAttri.attri1"), "");
    // At the last star the new value repeats the old one, and the arrow that marks a rise is
    // missing.
    EXPECT_EQ(shown("newAttri.attri1"), shown("oldAttri.attri1"));
    EXPECT_FALSE(find("newAttri.arrow1"));
}

TEST_F(SkinTabTest, RaisesQualityAndAwakensUpToTheTop)
{
    act("uiplayer_skin.tab2");
    EXPECT_TRUE(find("btnUpgrade0") && !find("upgradeInfo.item"));
    act("uiplayer_skin.tab3");
    look("quality");
    // The level counts 25 and the quality 6, times 148: (175 + 12) * 148 = 27676. After the rise
    // in quality and the push of level 8 it is (200 + 18) * 148 = 32264.
    EXPECT_EQ(shown("oldAttri.attri2"), text("生命值 +", (25 * 7 + 6 * 2) * 148));
    // An arrow stands beside a value that rises. Here the second attribute rises and the first
    // does not.
    EXPECT_TRUE(!find("newAttri.arrow1") && find("newAttri.arrow2"));
    act("btnUpgrade4");
    EXPECT_EQ(asked("riseGrowUp"), Asked{R"({"growUpId":3100,"autoBuy":0})"});
    EXPECT_EQ(pictureOf("title2.qualityRes"), "words/words/skinQuality3");
    EXPECT_TRUE(find("strengSuccess"));
    push("onPlayerSkinChanged", R"({"skin":{"skinId":1100,"level":8}})"); // a late push, caused on the previous page
    EXPECT_EQ(shown("oldAttri.attri2"), text("生命值 +", (25 * 8 + 6 * 3) * 148));
    // Puts the level back to seven, from which the awakening below starts.
    push("onPlayerSkinChanged", R"({"skin":{"skinId":1100,"level":7}})");

    act("uiplayer_skin.tab4");
    act("btnUpgrade3");
    EXPECT_EQ(pictureOf("title3.qualityRes"), "words/words/awaken_h_1");
    pass(2);
    look("awaken");
    // At level 12 nothing is left to awaken, so btnUpgrade0 takes the place of btnUpgrade3.
    push("onPlayerSkinChanged", R"({"skin":{"skinId":1100,"level":12}})");
    EXPECT_TRUE(find("btnUpgrade0") && !find("btnUpgrade3"));
    act("skin1101");
    EXPECT_TRUE(find("skinInfo")) << "five stars have no awakening";
}

TEST_F(SkinTabTest, DotsFollowTheShownSkinAndTheTutorialHearsOfItsSteps)
{
    act("skin1101");
    EXPECT_EQ(lit("uiplayer_skin.tab2"), get<hints::GuidePlayerModel>().skin(1101).star());
    EXPECT_TRUE(lit("uiplayer_skin.tab3") && !lit("uiplayer_skin.tab4")) << "five stars have no awakening";
    EXPECT_EQ(lit("skin1101"), get<hints::GuidePlayerModel>().skin(1101).any());
    act("skin1103");
    EXPECT_FALSE(lit("uiplayer_skin.tab2") || lit("skin1103"));

    Listener ear;
    std::string reports;
    auto& guide = get<guide::GuideCmdSignal>();
    guide.add(&ear, [&] { reports += guide.type == guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT ? "!" : "?"; });
    for (const char* control : {"uiplayer_skin.tab2", "btnUpgrade1", "uiplayer_skin.tab3", "btnUpgrade4", "uiplayer_skin.tab1",
                                "uiplayer_base.tab5", "uiplayer_base.tab6", "uiplayer_base.tab4", "uiplayer_base.tab7", "btnReturn"}) {
        act(control);
        // The comma closes the turn of each control, so a silent press leaves an empty place. The
        // expected text starts with "!,,!,": tab2 reports, btnUpgrade1 does not, tab3 does.
        reports += ",";
    }
    EXPECT_EQ(reports, "!,,!,!,,!,,!,,!,");
}
