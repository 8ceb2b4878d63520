/*
 * Drives the page of the artifacts and the magic books, whose start button sends `riseGrowUp`
 * again and again until something ends it: the stop button, another tab, a refusal, a lack of
 * material or coins, or the highest level. A test presses controls or pushes the messages of the
 * server, lets time pass, and then compares the texts on the screen, the model and the requests
 * sent. The fixture opens the page and then clears the record of requests, so `rises` counts only
 * what the test itself caused.
 */
#include "engine/controls/ProgressBar.h"
#include "game/mirror/growth/ArtifactModel.h"
#include "game/mirror/hints/GuideArtifactModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "support/InGame.h"

#include <regex>

using namespace engine;
using namespace game;

struct DivineGearTest : InGame {
    growth::ArtifactModel& model = get<growth::ArtifactModel>();

    DivineGearTest()
    {
        act("btnSys06");
        pass(1.5);
        served.clear();
    }
    size_t rises() { return asked("riseGrowUp").size(); }
    // The name may belong to the bar itself or to a box whose first child is the bar. It has to be
    // on the screen, since the result of `find` is used unchecked.
    double bar(const char* name)
    {
        auto* box = dynamic_cast<Container*>(find(name));
        auto* own = dynamic_cast<ProgressBar*>(box);
        return (own ? own : dynamic_cast<ProgressBar*>(box->child(0)))->value();
    }
    // The server's word on one line of growth. The ids 501 and 502 are the first two artifacts,
    // 601 the first book and 603 the third.
    void line(int id, int level, int value)
    {
        push("onGrowUpLevelChanged", text(R"({"growUp":{"growUpId":)", id, R"(,"level":)", level, R"(,"curVal":)", value, "}}"));
    }
    // `members` are JSON members that join the code 500, such as a subCode and the step that
    // belongs to it. The answer stays in force until the next `set` of answers.
    void refuse(const std::string& members)
    {
        set(text(R"({"answer":{"areasrv.growUpHandler.riseGrowUp":{"code":500,)", members, "}}}").c_str());
    }
};

TEST_F(DivineGearTest, AnArtifactRisesUntilItIsStopped)
{
    EXPECT_EQ(shown("item1.itemNum"), "150/1");
    EXPECT_EQ(shown("scrditu1.lbl1"), "◆生命值 +7400");
    EXPECT_NEAR(bar("Clone_scr193513"), 30. / 35, 1e-6);
    look("artifacts");
    auto& lord = get<player::PlayerVO>();
    const auto power = lord.useProf()->power.power();
    act("btnAuto");
    // Long enough for one rise but not for two; 0.6 seconds see two. The exact counts in these
    // tests rest on this pace.
    pass(0.3);
    EXPECT_GT(lord.useProf()->power.power(), power);
    EXPECT_EQ(asked("riseGrowUp"), std::vector<std::string>{R"({"growUpId":501,"autoBuy":0})"});
    EXPECT_EQ(shown("lblskilllevel"), "Lv.6");
    EXPECT_EQ(shown("item1.itemNum"), "149/1");
    EXPECT_TRUE(find("levelup_artifact"));
    pass(0.5);
    EXPECT_TRUE(sees("祝福值 +"));
    look("rising");
    act("btnStop");
    // Counted after the stop, since a rise may still go out until the button is pressed.
    const size_t sent = rises();
    pass(1);
    EXPECT_EQ(rises(), sent);
    EXPECT_TRUE(find("btnAuto"));
    act("btnClose");
    EXPECT_FALSE(find("shenzhuang"));
}

TEST_F(DivineGearTest, AClosedArtifactLeavesTheOtherAlone)
{
    act("btnAuto");
    // The second tap must be answered like the first: a refused tab may not become the selected
    // one, nor end the rising that goes on meanwhile.
    for (int taps = 0; taps < 2; ++taps) {
        act("btn008");
        EXPECT_TRUE(sees("功能尚未开启") && find("btnStop"));
        EXPECT_EQ(shown("lblskillname"), "不灭");
        EXPECT_FALSE(static_cast<Control*>(find("btn001"))->enabled()) << "its tab is still the selected one";
    }
}

TEST_F(DivineGearTest, ASkillIsDescribedFromItsFirstLevelOn)
{
    EXPECT_TRUE(wraps("scrditu3.lbl161302"));
    // Level 0 has no description yet, but its number is shown all the same.
    for (const auto& [level, described] : {std::pair{0, ""}, {1, "第1级：全部佣兵受到鼓舞。"}}) {
        line(501, level, 0);
        EXPECT_EQ(shown("scrditu3.lbl161302"), described);
        EXPECT_EQ(shown("lblskilllevel"), text("Lv.", level));
    }
}

TEST_F(DivineGearTest, ARestingPointerShowsWhatTheNextLevelAdds)
{
    // Only one of the two buttons is there at a time, so the end of the first round presses the
    // one to get the other.
    for (const char* name : {"btnAuto", "btnStop"}) {
        DisplayObject* button = find(name);
        button->touched.dispatch({Touch::HOVER, {}, button});
        EXPECT_EQ(shown("scrditu1.lbl1"), "◆生命值 +7400\n+1480");
        EXPECT_EQ(shown("scrditu2.lbl1"), "◆生命值 +4440\n+888");
        // The bonus, the arrow and the addition stand in a row: the arrow begins at 874, is 18
        // wide and is followed by a gap of 6, which puts "+1480" at 898.
        EXPECT_EQ(drawn("scrditu1.lbl1"), R"(744,151 "◆生命值 +7400" #e1e1e1 18, 874,153 18x18 arrow1, 898,151 "+1480" #e1e1e1 18)");
        look("hover");
        button->touched.dispatch({Touch::LEFT, {}, button});
        EXPECT_EQ(shown("scrditu1.lbl1"), "◆生命值 +7400");
        // No time may pass after this press, for a rise would change the bonus that the second
        // round expects.
        if (find("btnAuto")) act("btnAuto");
    }
}

TEST_F(DivineGearTest, TheLevelsOfOthersRiseWithoutAnEffect)
{
    // With a single bonus left, the second artifact has nothing to write into the second line,
    // which must then be emptied.
    model.arrAllArtifact[1]->vecPlayerProp.resize(1);
    act("btn002");
    EXPECT_NE(shown("scrditu1.lbl1"), "");
    EXPECT_EQ(shown("scrditu1.lbl2"), "") << "a bonus of the artifact that was shown before";
    // The first artifact rises while the second is shown, so the effect has to wait for the
    // message about 502.
    line(501, 6, 0);
    EXPECT_FALSE(find("levelup_artifact"));
    line(502, 6, 0);
    EXPECT_TRUE(find("levelup_artifact"));
    act("btn2");
    line(601, 6, 0);
    EXPECT_TRUE(find("magicBook.levelup_artifact"));
}

TEST_F(DivineGearTest, TextsHaveTheSizeAndColourOfTheirDocument)
{
    // Gives each text of size 16 in both documents another size and colour. The colour is written
    // in decimal, 16763955, because JSON knows no hexadecimal numbers.
    for (const char* name : {"shenqi", "magicBook"}) {
        const std::string document = resources::UIConfigModel::getByName(name).json();
        const std::regex look(R"("fontcolor":\d+,"fontsize":16)");
        resources::UIConfigModel::inst().setUIConfigString(
            name, std::regex_replace(document, look, text(R"("fontcolor":)", 0xffcc33, R"(,"fontsize":19)")));
    }
    // Reads size and colour of a label. Where the named control has children, the label is the
    // first child of its first child. The lambda hides the method `look`, hence `Screens::look` at
    // the end.
    const auto look = [this](const char* control) {
        auto* found = dynamic_cast<Container*>(find(control));
        if (found->count()) found = dynamic_cast<Container*>(dynamic_cast<Container*>(found->child(0))->child(0));
        const TextStyle& style = dynamic_cast<Label*>(found)->format().style;
        return text(style.size, " ", style.colour);
    };
    const std::string expected = text(ui::CindralFunc::fontSizeToPixelHeight(19), " ", 0xffcc33);
    // The artifacts were on the screen before their document changed, so the page is left and
    // opened again to take up the new one.
    act("btn2");
    EXPECT_EQ(look("bg1.attribute1"), expected);
    act("btn1");
    EXPECT_EQ(look("scrditu1.lbl1"), expected);
    EXPECT_EQ(look("scrditu3.lbl161302"), expected);
    Screens::look("others");
}

TEST_F(DivineGearTest, OneRequestIsOutAtATimeAndAnotherTabEndsThem)
{
    set(R"({"drop":{"areasrv.growUpHandler.riseGrowUp":true}})");
    act("btnAuto");
    pass(1);
    // The reply is lost, and without it no second request follows, however long the wait.
    EXPECT_EQ(rises(), 1u);
    set(R"({"drop":{"data/*":true}})");
    act("btnStop");
    act("btnAuto"); // the lost reply leaves no button dead
    pass(0.6);
    // The lost one and two more, because the new "drop" lets the replies through again.
    EXPECT_EQ(rises(), 3u);
    act("btn002");
    pass(1);
    EXPECT_EQ(rises(), 3u) << "another artifact is shown";
    act("btnAuto");
    pass(0.3);
    EXPECT_EQ(asked("riseGrowUp").back(), R"({"growUpId":502,"autoBuy":0})");
    act("btn2");
    pass(1);
    EXPECT_EQ(rises(), 4u);
    act("btn1");
    EXPECT_TRUE(find("btnAuto"));
}

TEST_F(DivineGearTest, EachRefusalEndsTheRisingWithItsText)
{
    // Each row checks one text, so 1329 stands here twice: it brings both a message and a
    // question. The step in the answer fills in the level, 10 giving "Lv.10". A code that a page
    // has no text for is shown as a number, as 2303 is for books. The books come last because
    // nothing leads back to the artifacts' tab.
    const std::tuple<bool, const char*, const char*> cases[] = {
        {false, R"("subCode":1329)", "钻石不足,停止自动升级"},
        {false, R"("subCode":1329)", "是否前往充值?"},
        {false, R"("subCode":1325)", "已到最大等级,停止升级!"},
        {false, R"("subCode":2303,"artifactStep":10)", "所有神器达到Lv.10才能继续升级"},
        {false, R"("subCode":1330)", "资源不足,停止自动升级!"},
        {true, R"("subCode":2304,"magicbookStep":20)", "所有魔法书达到Lv.20才能继续升级"},
        {true, R"("subCode":2303)", "2303"},
        {true, R"("subCode":1330)", "资源不足,停止自动升级!"}};
    for (const auto& [book, members, told] : cases) {
        if (book) act("btn2");
        const char* start = book ? "btnUpgrade2" : "btnAuto";
        refuse(members);
        served.clear();
        act(start);
        pass(0.8);
        // In 0.8 seconds a second request would have gone out if the refusal had not ended the
        // rising.
        EXPECT_EQ(rises(), 1u) << told;
        EXPECT_TRUE(sees(told) && find(start)) << told << state();
        // Otherwise a box left open by this row could still be there in the next.
        AlertMsg::hideSelf();
    }
}

TEST_F(DivineGearTest, WhatIsShortStopsAnArtifactUnlessDiamondsMayBuyIt)
{
    push("onRecountItem", R"({"itemData":{"itemId":5011,"itemCount":0}})");
    act("btnAuto");
    EXPECT_TRUE(sees("材料不足") && find("btnAuto") && find("item1.scr2"));
    EXPECT_FALSE(find("item2.scr2"));
    push("onCoinChanged", R"({"coin":5})");
    EXPECT_EQ(shown("item2.itemNum"), "5/2万");
    act("btnAuto");
    EXPECT_TRUE(sees("银币不足") && find("item2.scr2"));
    look("short");
    act("ckb095951");
    act("btnAuto");
    pass(0.3);
    // The only request so far: both presses without the tick were turned down before anything was
    // sent.
    EXPECT_EQ(asked("riseGrowUp"), std::vector<std::string>{R"({"growUpId":501,"autoBuy":1})"});
    act("ckb095951"); // while it rises
    // The coins are set low once more, so that the next rise is short of them whatever the last
    // one left. Without the tick it must now stop.
    push("onCoinChanged", R"({"coin":5})");
    pass(0.3);
    EXPECT_TRUE(find("btnAuto"));
}

TEST_F(DivineGearTest, TheServerHoldsAnArtifactAtItsTenthLevel)
{
    act("btnAuto");
    // Waits ten seconds at most and ends early once the stop button is gone.
    for (int i = 0; i < 40 && find("btnStop"); ++i) pass(0.25);
    EXPECT_TRUE(sees("所有神器达到Lv.10才能继续升级")) << state();
    EXPECT_EQ(model.arrAllArtifact[0]->level(), 10);
}

TEST_F(DivineGearTest, AtTheMaximumTheBarStaysFull)
{
    // At level 50 neither a rest of 3 nor one of 0 may move the bar, which would otherwise show a
    // fraction or stand empty.
    line(501, 50, 3);
    line(501, 50, 0);
    pass(0.5);
    EXPECT_EQ(bar("Clone_scr193513"), 1);
    EXPECT_FALSE(find("item1") || find("item2"));
    DisplayObject* button = find("btnAuto");
    button->touched.dispatch({Touch::HOVER, {}, button});
    const auto& bonus = dynamic_cast<Container&>(*dynamic_cast<Container&>(*find("scrditu1.lbl1")).child(0));
    EXPECT_FALSE(bonus.child(1)->visible()) << "no arrow leads to a next level";
    act("btnAuto");
    pass(0.5);
    EXPECT_TRUE(sees("已达上限,无法继续升级") && find("btnAuto")) << "nothing runs that could be stopped";
    look("maximum");

    act("btn2");
    line(601, 50, 3);
    line(601, 50, 0);
    EXPECT_EQ(bar("pgb"), 1);
    EXPECT_FALSE(find("item") || find("btnUpgrade2") || find("btnUpgrade4"));
    EXPECT_EQ(rises(), 0u);
}

TEST_F(DivineGearTest, ABookRisesUntilItsMaterialRunsOut)
{
    act("btn2");
    act("book3");
    EXPECT_EQ(dynamic_cast<ui::AsyncImage&>(*dynamic_cast<Control&>(*find("bookFrame")).background()).index(), "effects/magicBook3/001");
    look("books");
    act("btnUpgrade2");
    pass(0.3);
    EXPECT_EQ(asked("riseGrowUp"), std::vector<std::string>{R"({"growUpId":603,"autoBuy":0})"});
    EXPECT_EQ(shown("item.itemNum"), "119/1");
    EXPECT_EQ(bar("pgb"), model.arrAllMagicBook[2]->progress());
    push("onRemoveItem", R"({"itemData":{"itemId":5010}})");
    pass(0.5);
    EXPECT_TRUE(sees("资源不足,停止自动升级!") && find("btnUpgrade2") && find("item.scr2"));
    // The second rise was stopped by the client itself, with the same text that a refusal by the
    // server brings.
    EXPECT_EQ(rises(), 1u);
}

TEST_F(DivineGearTest, ASecondStackTakesOverFromTheFirst)
{
    const struct {
        const char *tab, *start, *count;
        int typeId, itemId;
    } CASES[] = {{"btn1", "btnAuto", "item1.itemNum", 800006, 5011}, {"btn2", "btnUpgrade2", "item.itemNum", 800005, 5010}};
    push("onCoinChanged", text(R"({"coin":)", model.arrAllArtifact[0]->base->costCoin, "}")); // just enough, as is the new stack
    // The new stack has the same type but another id, 9011 instead of 5011. Once the old one is
    // gone, both the count and the start have to go by the type.
    for (const auto& page : CASES) {
        if (find(page.start) == nullptr) act(page.tab);
        push("onNewItem", text(R"({"itemData":{"itemId":)", page.itemId + 4000, R"(,"type":43,"typeId":)", page.typeId,
                               R"(,"name":"","quality":3,"itemCount":1}})"));
        push("onRemoveItem", text(R"({"itemData":{"itemId":)", page.itemId, "}}"));
        EXPECT_EQ(shown(page.count), "1/1");
        served.clear();
        act(page.start);
        pass(0.3);
        EXPECT_EQ(rises(), 1u) << page.start;
    }
}

TEST_F(DivineGearTest, DotsAndGlowsFollowTheHints)
{
    // False comes first, so that the glow is lit when the loop ends; the lines after it need its
    // clip.
    for (const bool can : {false, true}) {
        get<hints::GuideArtifactModel>().canMagicBook = can;
        for (const auto& artifact : model.arrAllArtifact) artifact->canUpgrade = can;
        settle();
        EXPECT_EQ(dynamic_cast<Container&>(*find("btn002.startlevel")).count(), size_t(can));
        const DisplayObject* dot = find("btn2.dot");
        EXPECT_EQ(dot && dynamic_cast<const Container&>(*dot).child(0)->visible(), can);
    }
    FrameClip& glow = *dynamic_cast<ui::EffectMovieClip&>(*find("btn002.startlevel")).clip();
    glow.setFrame(0);
    pass(0.6);
    EXPECT_EQ(glow.frame(), 1u) << "it glows calmly";
    // Each picture is measured right after its tab opens, at the start of its movement, and a
    // growing y means downwards. The books go first because the artifacts' tab is already open.
    for (const auto& [tab, picture, sinks] : {std::tuple("btn2", "bookFrame", 10), {"btn1", "scr174202", 25}}) {
        act(tab);
        const float before = find(picture)->y();
        pass(1);
        EXPECT_NEAR(find(picture)->y() - before, sinks, 1) << picture;
    }
    look();
}
