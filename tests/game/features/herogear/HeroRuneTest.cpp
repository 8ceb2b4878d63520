#include "Gear.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/transcripts/Frame.h"

using namespace engine;
using namespace game;

struct HeroRuneTest : Gear {
    HeroRuneTest() { train(23, RUNE); }
    // A button of the recipe whose material is named so, or null.
    DisplayObject* button(const char* material, const char* name)
    {
        settle();
        const std::function<Container*(Container&)> rowIn = [&](Container& in) -> Container* {
            if (in.name() == "heroRuneComponent4") return findIn(in, "itemName1")->shownText() == material ? &in : nullptr;
            for (size_t i = 0; i < in.count(); ++i)
                if (auto* box = dynamic_cast<Container*>(in.child(i)); box && box->visible())
                    if (Container* row = rowIn(*box)) return row;
            return nullptr;
        };
        Container* row = rowIn(stage);
        return row ? findIn(*row, name) : nullptr;
    }
    void mix(const char* material, const char* name)
    {
        play(0.5);
        DisplayObject* found = button(material, name);
        ASSERT_TRUE(found) << material << state();
        served.clear();
        press(*found);
        sync();
    }
};

TEST_F(HeroRuneTest, TheFrameFollowsTheQuality)
{
    push("onHeroQualityChanged", R"({"heroId":23,"heroQuality":1})"); // a late push, caused on the previous tab
    const auto& frame = dynamic_cast<Control&>(*find("runeInfo.hero.frame"));
    EXPECT_EQ(dynamic_cast<ui::AsyncImage&>(*frame.background()).index(), "panels/heroList/headframe1");
}

TEST_F(HeroRuneTest, AllAreEquippedAndTakenOff)
{
    EXPECT_EQ(shown("name3"), "符文位3：空\n破甲值/穿透值+0");
    hero().runes[0]->canRune = true;
    EXPECT_TRUE(find("pos1.arrow"));
    Flag& better = hero().runes[0]->canRune;
    turnTo(22);
    better = false;
    better = true;
    EXPECT_FALSE(find("pos1.arrow")) << "it is another hero's";
    turnTo(23);
    look("runes");
    leaveFree(0);
    EXPECT_TRUE(refuses("btnEquip", "背包空位不足，请先整理。"));
    EXPECT_EQ(reports, 0);
    leaveFree(1);
    hero().heroId = 1023; // runes go by the card, whatever id the server has given the hero
    act("btnEquip");
    EXPECT_EQ(asked("equipUpRune"), Sent{R"({"heroId":23,"runes":[911004,913001,914001,915002,916001,917001]})"});
    EXPECT_EQ(shown("name7"), "会心符文·1级\n暴击概率+0.30%");
    pass(0.5);
    EXPECT_TRUE(sees("耐力-60"));
    pass(8);
    look("full");
    EXPECT_TRUE(refuses("btnEquip", "无可更换的高级符文。"));
    EXPECT_EQ(reports, 2);

    leaveFree(6);
    EXPECT_TRUE(refuses("btnUnload", "背包空位不足，请先整理。"));
    leaveFree(7);
    act("btnUnload");
    EXPECT_EQ(asked("equipDownRune"), Sent{R"({"heroId":23,"posList":[1,2,3,4,5,6,7]})"});
    EXPECT_TRUE(refuses("btnUnload", "当前无可卸下的符文。"));
}

TEST_F(HeroRuneTest, OneThatOnlyTheServerKnowsIsLeftAlone)
{
    push("onHeroRunesChanged", R"({"heroId":23,"runes":[911099,0,0,0,0,0,0,0]})");
    leaveFree(0);
    act("btnEquip");
    EXPECT_EQ(asked("equipUpRune"), Sent{R"({"heroId":23,"runes":[913001,914001,915002,916001,917001]})"});
}

TEST_F(HeroRuneTest, OneIsReplacedTakenOffOrBought)
{
    leaveFree(0);
    act("pos1.item");
    EXPECT_EQ(shown("heroRuneComponent1.prop"), "耐力+60");
    look("detail");
    act("btnChange");
    for (const int held : {2, 1}) {
        hold(911004, held);
        EXPECT_EQ(shown("itemCount"), text("拥有数量：", held));
    }
    act("heroRuneComponent3.btnEquip");
    EXPECT_EQ(asked("equipUpRune"), Sent{R"({"heroId":23,"runes":[911004]})"});
    act("pos1.item");
    act("heroRuneComponent1.btnUnload");
    EXPECT_EQ(asked("equipDownRune"), Sent{R"({"heroId":23,"posList":[1]})"});
    pass(5);
    act("pos1.plus");
    EXPECT_LT(shown("blank").find("4级"), shown("blank").find("3级"));
    look("choice");
    act("heroRuneComponent2.btnClose");

    act("pos8.plus");
    look("none");
    EXPECT_TRUE(find("heroRuneComponent2.explain")) << "there is none for this place";
    act("btnGet");
    EXPECT_EQ(get<QuickBuySignal>().obj.integer(), 918001);
    EXPECT_TRUE(find("heroRuneComponent2") && !find("heroRuneComponent3"));
    hold(918001, 1);
    EXPECT_TRUE(find("heroRuneComponent3") && !find("btnGet") && !find("heroRuneComponent2.explain")) << "it has been bought";

    hold(918001, 0);
    act("access1.btnClose");
    act("heroRuneComponent2.btnClose");
    act("pos8.plus");
    act("heroRuneComponent2.btnClose");
    act("pos1.plus");
    const std::string offered = shown("heroRuneComponent2.blank");
    hold(918001, 1);
    EXPECT_EQ(shown("heroRuneComponent2.blank"), offered) << "the rune that has come is for another slot";
    hold(918001, 0);
    act("heroRuneComponent2.btnClose");
    act("btnMix");
    hold(918001, 1);
    EXPECT_TRUE(find("heroRuneComponent5")) << "the choice was closed before the rune came";
}

TEST_F(HeroRuneTest, ALossFliesInRedAndAGainInGreen)
{
    act("pos1.item");
    act("btnChange");
    act("heroRuneComponent3.btnEquip");
    pass(0.5);
    const auto frame = transcripts::readFrame(window, stage);
    for (const std::string change : {"{f14_#ff0000_fwb}耐力-60", "{f14_#00ff00_fwb}耐力+80"})
        EXPECT_TRUE(std::ranges::any_of(frame, [&](const auto& line) { return line.content.find(change) != change.npos; })) << change;
}

TEST_F(HeroRuneTest, NothingFliesForWhatTheServerRefuses)
{
    set(R"({"refuse":{"areasrv.heroHandler.equipDownRune":1}})");
    act("btnUnload");
    EXPECT_EQ(asked("equipDownRune").size(), 1u);
    pass(0.5);
    EXPECT_FALSE(sees("耐力-60"));
}

TEST_F(HeroRuneTest, ComposesOnceTenTimesOrAll)
{
    const char* rune = "会心符文·1级"; // the bag has 22, enough for seven
    act("btnMix");
    look("recipes");
    act("ckbMixAll");
    act("ckbMixTen");
    settle();
    EXPECT_FALSE(find("btnMixAll"));
    silver(3999);
    mix(rune, "btnMix10");
    EXPECT_TRUE(sees("银币不足") && served.empty());
    silver(1e6);
    mix(rune, "btnMix10");
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":9942,"itemCount":7})"});
    EXPECT_EQ(shown("blank").find(rune), std::string::npos);
    EXPECT_NE(shown("blank").find("7/3"), std::string::npos) << "its product can be composed now";

    set(R"({"refuse":{"areasrv.itemHandler.composeItem":1}})");
    hold(913001, 1500);
    EXPECT_TRUE(sees("*/3"));
    silver(120 * 4000);
    mix("破甲符文·1级", "btnMix10");
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":9862,"itemCount":10})"});
    act("ckbMixAll");
    mix("破甲符文·1级", "btnMixAll");
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":9862,"itemCount":120})"});
    act("ckbMixAll");
    mix("破甲符文·1级", "btnMix");
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":9862,"itemCount":1})"});

    for (const int id : {913001, 914001, 917002}) hold(id, 2);
    settle();
    EXPECT_TRUE(find("heroRuneComponent5") && !find("heroRuneComponent4"));
    act("frame.btnClose");
    EXPECT_TRUE(refuses("btnMix", "当前无可合成的符文。"));
}

// Each row has material for one more, and leaves when it is used up.
TEST_F(HeroRuneTest, AFingerThatGoesOnTappingComposesNoOtherRune)
{
    act("btnMix");
    const DisplayObject* first = button("破甲符文·1级", "btnMix");
    const Point at = first->toStage({first->width() / 2, first->height() / 2});
    served.clear();
    for (int taps = 0; taps < 5; ++taps) {
        tap(at);
        sync();
        settle();
        play(0.2);
    }
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":9862,"itemCount":1})"});
    EXPECT_FALSE(button("破甲符文·1级", "btnMix"));
    play(0.3);
    tap(at);
    sync();
    EXPECT_EQ(asked("composeItem").size(), 2u) << "a tap after a pause composes the next rune";

    mix("会心符文·1级", "btnMix"); // has enough for seven
    for (int taps = 0; taps < 3; ++taps) press(*button("会心符文·1级", "btnMix"));
    sync();
    EXPECT_EQ(asked("composeItem").size(), 4u);
}
