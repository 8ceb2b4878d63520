/*
 * Drives tips with touches, mouse moves and keys, on a stage with two buttons in a room and a
 * layer that shows the open tips. The fixture hangs one tip on each button; a test presses the
 * target and then reads the layer's count, its text or the tip's area. A press toggles the tip, so
 * each test has to keep track of whether it is open. The tips belong to the fixture, not to their
 * buttons or the layer, and several tests end one of these before the other.
 */
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/TipsLayerView.h"
#include "support/Screens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::ui;

namespace
{

struct TipsTest : Screens {
    Box* room = stage.make<Box>();
    TipsLayerView* layer = stage.make<TipsLayerView>();
    Button *help, *other;
    TipsPtr first, second;

    TipsTest()
    {
        room->setSize(1280, 720);
        room->setBackground(CindralImageFactory::createImage("bigFiles/page", 1280, 720));
        // Each button is 40 by 40 with its top at 40, so help has its middle at 60,60 and other at
        // 140,60.
        help = button(40);
        other = button(120);
        first = hang(help, "活动期间每天登录可领取一份礼物。<br/>礼物在当天 24:00 失效。");
        second = hang(other, "第二条");
    }
    Button* button(float x)
    {
        Button* b = room->add(ControlFactory::buttonByResPrefix("commons/buttons/help"));
        b->setSize(40, 40);
        b->move(x, 40);
        return b;
    }
    static TipsPtr hang(Button* target, const std::string& text)
    {
        TipsPtr tips(std::make_unique<DescTips>());
        tips->setTarget(target);
        tips->setData(HTMLFormatting::spanNode(text, "f14_#ffffff_ld4"));
        return tips;
    }
    std::string shown() { return layer->shownText(); }
};

}

TEST_F(TipsTest, OpenAndCloseByTouch)
{
    EXPECT_FALSE(dynamic_cast<AsyncScale9Image*>(help->skin(Button::UP))) << "its sign would be distorted";
    press(*help);
    look("open");
    ASSERT_EQ(layer->count(), 1u);
    const Rect at = first->areaIn(stage);
    EXPECT_NEAR(at.x + at.width / 2, 640, 1);
    EXPECT_NEAR(at.y + at.height / 2, 360, 1);
    press(*help);
    EXPECT_EQ(layer->count(), 0u);

    press(*help);
    tap({1000, 600});
    EXPECT_EQ(layer->count(), 1u) << "a touch beside it leaves it open";
    press(*other);
    EXPECT_EQ(shown(), "第二条");
    tap({640, 360});
    EXPECT_EQ(layer->count(), 0u) << "a touch on it closes it";
    press(*help);
    EXPECT_EQ(layer->count(), 1u);
    // 60,60 is the middle of help and 640,360 that of the centred tip, so the mouse goes from the
    // target to the tip and back.
    for (const Point mouse : {Point{60, 60}, {640, 360}, {60, 60}}) stage.touch(Touch::MOVED, mouse);
    EXPECT_EQ(layer->count(), 1u) << "the mouse may go over to the tip";
    stage.touch(Touch::MOVED, {60, 300});
    EXPECT_EQ(layer->count(), 0u) << "but not elsewhere";
    press(*help);

    // The tip is open here. Once room has taken the touch, its end over help is no press;
    // otherwise it would close the tip and the count would be 0.
    stage.touch(Touch::BEGAN, {50, 50});
    stage.takeTouch(0, room); // as a list does that scrolls
    stage.touch(Touch::ENDED, {50, 50});
    EXPECT_EQ(layer->count(), 1u);
}

TEST_F(TipsTest, HangOnAControlOfAView)
{
    struct Sheet : UILayerScreen {
        void addToStage() override
        {
            build("propDetail1");
            tips<DescTips>("btnTips", "29 项属性");
        }
        using UILayerScreen::get;
        using UILayerScreen::tips;
    };
    expectClosesClean<Sheet>([this](Sheet& sheet) {
        press(*sheet.get("btnTips"));
        EXPECT_EQ(shown(), "29 项属性");
        // A second call for the same control replaces its tip's text and closes the open tip,
        // which would show the old one.
        sheet.tips<DescTips>("btnTips", "又一项");
        EXPECT_EQ(layer->count(), 0u) << "its text has changed";
        press(*sheet.get("btnTips"));
        EXPECT_EQ(shown(), "又一项");
        press(*sheet.get("btnTips"));
        EXPECT_EQ(layer->count(), 0u);
        // Left open on purpose, so that closing the sheet has to close the tip too; the last line
        // checks this.
        press(*sheet.get("btnTips"));
    });
    EXPECT_EQ(layer->count(), 0u);
}

TEST_F(TipsTest, StayWithinTheStage)
{
    for (const int sentences : {40, 400}) {
        std::string words;
        for (int i = 0; i < sentences; ++i) words += "规则说明很长,需要换行显示。";
        first->setData(HTMLFormatting::spanNode(words, "f14_#ffffff_ld4"));
        press(*help);
        look(text(sentences));
        const Rect at = first->areaIn(stage);
        // Cutting the area to the stage leaves it unchanged just when no edge sticks out.
        EXPECT_EQ(at.cut(stage.area()), at);
        EXPECT_NEAR(at.x + at.width / 2, 640, 1);
        EXPECT_NEAR(at.y + at.height / 2, 360, 1);
        EXPECT_EQ(first->scaleX() < 1, sentences == 400) << "its lines wrap, and too many make it shrink";
        press(*help);
    }
}

TEST_F(TipsTest, OpenOnlyWhileTheyHaveData)
{
    press(*help);
    first->setData({});
    EXPECT_EQ(layer->count(), 0u);
    press(*help);
    EXPECT_EQ(layer->count(), 0u);
}

TEST_F(TipsTest, CloseAsTheirTargetLeavesTheStage)
{
    press(*other);
    // take hands the button over instead of destroying it. Its tip closes but stays hung on it, so
    // it opens again once the button is back.
    auto taken = room->take(other);
    EXPECT_EQ(layer->count(), 0u);
    room->add(std::move(taken));
    press(*other);
    EXPECT_EQ(layer->count(), 1u);
}

TEST_F(TipsTest, EndWithTheirOwners)
{
    press(*other);
    // The tip ends while it is open and its button lives on; a later press must find nothing to
    // open.
    second.reset();
    EXPECT_EQ(layer->count(), 0u);
    press(*other);
    EXPECT_EQ(layer->count(), 0u);
}

TEST_F(TipsTest, OpenNoMoreWhileAllAreHidden)
{
    // A press while tips are hidden is not remembered: had it been, showAllTips would open the tip
    // and the next press would close it, leaving 0 instead of 1.
    TipsMgr::hideAllTips();
    press(*help);
    EXPECT_EQ(layer->count(), 0u);
    TipsMgr::showAllTips();
    press(*help);
    EXPECT_EQ(layer->count(), 1u);
}

TEST_F(TipsTest, MayOutliveTheirLayer)
{
    press(*help);
    // The tip is still open as its layer goes. Nothing is expected afterwards; the test passes if
    // ending the tip gets by without the layer.
    layer->removeFromParent();
    loop.turn(0);
    first.reset();
}

TEST_F(TipsTest, TellOfTheControlKeyOnce)
{
    press(*help);
    Heard heard(first->signal);
    const Key ctrl{.name = "Left Ctrl"};
    // A held key repeats, yet three downs tell once, and so do the two ups; the A key tells
    // nothing.
    for (int i = 0; i < 3; ++i) stage.keyDown(ctrl);
    stage.keyDown({.name = "A"});
    stage.keyUp(ctrl);
    stage.keyUp(ctrl);
    EXPECT_EQ(heard.take(), (Codes{ViewSignal::TYPE_CTRL_DOWN, ViewSignal::TYPE_CTRL_UP}));

    // The key comes up unheard while the tip is closed. The reopened tip must not believe it is
    // still held, or it would swallow the next down as a repeat.
    stage.keyDown(ctrl);
    press(*help);
    stage.keyUp(ctrl); // while it is closed
    press(*help);
    heard.take();
    stage.keyDown(ctrl);
    EXPECT_EQ(heard.take(), Codes{ViewSignal::TYPE_CTRL_DOWN});
}
