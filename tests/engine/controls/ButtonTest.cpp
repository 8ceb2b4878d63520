/*
 * Sends touches to buttons, radios, checks and tabs on a stage and compares what they announce,
 * how they look and where their parts stand. Buttons from the fixture add their name to `heard`
 * when triggered, so its text shows both order and number of presses. Time passes only through
 * loop.turn(), which lets the long press test run without waiting. Several tests change or remove
 * a button while a finger is on it, since a press must then end without being announced.
 */
#include "engine/base/Loop.h"
#include "engine/controls/Label.h"
#include "engine/controls/TabBar.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

struct ButtonTest : testing::Test {
    Loop loop;
    Stage stage;
    Listener listener;
    std::string heard;

    // Puts the button into `in`, or straight onto the stage. The listener keeps the bare pointer
    // `name`, so callers have to pass text that outlives the button, such as a literal.
    Button* button(const char* name, const Rect& at, Container* in = nullptr)
    {
        auto* b = (in ? in : &stage)->make<Button>();
        b->move(at.x, at.y);
        b->setSize(at.width, at.height);
        b->triggered.add(&listener, [this, name](Button&) { heard += name; });
        return b;
    }
    void tap(Point at)
    {
        stage.touch(Touch::BEGAN, at);
        stage.touch(Touch::ENDED, at);
    }
};

}

TEST_F(ButtonTest, IsPressedWhereTheFingerLeavesIt)
{
    Button* b = button("a", {100, 100, 80, 40});
    const Point in{110, 110}, out{300, 300};
    const struct {
        const char* what;
        std::vector<std::pair<Touch::Phase, Point>> touches;
        Button::State state; // before the last touch
        const char* heard;
    } cases[] = {
        {"tap", {{Touch::BEGAN, in}, {Touch::ENDED, in}}, Button::DOWN, "a"},
        {"off the button", {{Touch::BEGAN, in}, {Touch::MOVED, out}, {Touch::ENDED, out}}, Button::UP, ""},
        {"off and back", {{Touch::BEGAN, in}, {Touch::MOVED, out}, {Touch::MOVED, in}, {Touch::ENDED, in}}, Button::DOWN, "a"},
        {"from elsewhere", {{Touch::BEGAN, out}, {Touch::MOVED, in}, {Touch::ENDED, in}}, Button::UP, ""},
        {"hover", {{Touch::HOVER, in}, {Touch::LEFT, in}}, Button::HOVER, ""},
    };
    for (const auto& c : cases) {
        heard.clear();
        for (size_t i = 0; i < c.touches.size(); ++i) {
            // Looked at before the last touch goes out, because after it the button is back to UP
            // in every case and the difference could no longer be seen. That return to UP also
            // lets the cases share one button.
            if (i + 1 == c.touches.size()) { EXPECT_EQ(b->state(), c.state) << c.what; }
            stage.touch(c.touches[i].first, c.touches[i].second);
        }
        EXPECT_EQ(heard, c.heard) << c.what;
        EXPECT_EQ(b->state(), Button::UP) << c.what;
    }
}

TEST_F(ButtonTest, IsNotPressedByATouchThatAListTakesOverNorWhileDisabled)
{
    Button* b = button("a", {0, 0, 80, 40});
    stage.touch(Touch::BEGAN, {5, 5});
    // The stage takes the touch over, as a scrolling list would. The button comes up at once, and
    // the later end of that touch is no press.
    stage.takeTouch(0, &stage);
    EXPECT_EQ(b->state(), Button::UP);
    stage.touch(Touch::ENDED, {5, 5});

    stage.touch(Touch::BEGAN, {5, 5});
    // Disabling ends the press under way. Enabling it again before the finger lifts must not bring
    // that press back.
    b->setEnabled(false);
    tap({5, 5});
    b->setEnabled(true);
    stage.touch(Touch::ENDED, {5, 5});

    stage.touch(Touch::HOVER, {5, 5});
    stage.touch(Touch::BEGAN, {5, 5});
    const auto kept = stage.take(b); // off the stage while a finger is on it
    EXPECT_EQ(b->state(), Button::UP);
    stage.touch(Touch::ENDED, {5, 5});
    // Neither the press nor the hover from before survives leaving the stage.
    EXPECT_EQ(b->state(), Button::UP);
    EXPECT_EQ(heard, "");
}

TEST_F(ButtonTest, OfTwoFingersTheFirstPresses)
{
    Button* b = button("a", {0, 0, 80, 40});
    stage.touch(Touch::BEGAN, {5, 5}, 1);
    stage.touch(Touch::BEGAN, {9, 9}, 2);
    // The second finger lifts over the button but did not press it, so the button stays down for
    // the first.
    stage.touch(Touch::ENDED, {9, 9}, 2);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(b->state(), Button::DOWN);
    stage.touch(Touch::ENDED, {5, 5}, 1);
    EXPECT_EQ(heard, "a");
}

TEST_F(ButtonTest, TouchesOnItsChildrenAreItsOwnUnlessTheyAreButtons)
{
    Button* outer = button("outer ", {0, 0, 200, 100});
    // Reaches from 190 to 210, past the button's width of 200. The tap at 205 hits only this quad
    // and still counts for the outer button.
    outer->make<Quad>(20.f, 20.f)->move(190, 40); // stands out, as a red dot does
    button("inner ", {100, 0, 50, 50}, outer);
    tap({5, 5});
    tap({110, 10});
    tap({205, 50});
    EXPECT_EQ(heard, "outer inner outer ");
}

TEST_F(ButtonTest, MayCloseItsOwnScreen)
{
    auto* screen = stage.make<Container>();
    Button* b = button("a", {0, 0, 80, 40}, screen);
    // Runs after the listener from button() and before the next one. That last listener must still
    // get a usable button, which by then has no stage.
    b->triggered.add(&listener, [&](Button&) { screen->removeFromParent(); });
    b->triggered.add(&listener, [&](Button& dead) { heard += dead.stage() ? "shown" : "gone"; });
    tap({5, 5});
    loop.turn(0);
    EXPECT_EQ(heard, "agone");
    EXPECT_EQ(stage.count(), 0u);
}

TEST_F(ButtonTest, ALongPressIsToldOnceAndIsNoTap)
{
    Button* b = button("tap ", {0, 0, 80, 40});
    stage.touch(Touch::BEGAN, {5, 5});
    // Without a listener for long presses, holding for a second still ends as an ordinary tap.
    loop.turn(1);
    stage.touch(Touch::ENDED, {5, 5});
    EXPECT_EQ(heard, "tap "); // nobody asked for long presses

    heard.clear();
    b->longPressed.add(&listener, [this](Button&) { heard += "long "; });
    stage.touch(Touch::BEGAN, {5, 5});
    loop.turn(.4);
    EXPECT_EQ(heard, "");
    // Makes .6 seconds in all, past the limit that .4 had not reached. The further second must not
    // announce it again, and lifting the finger afterwards is no tap.
    loop.turn(.2);
    loop.turn(1);
    stage.touch(Touch::ENDED, {5, 5});
    EXPECT_EQ(heard, "long ");

    tap({5, 5});
    // The tap is over, so the time it started must not run on into a long press.
    loop.turn(1);
    EXPECT_EQ(heard, "long tap ");

    stage.touch(Touch::BEGAN, {5, 5});
    b->setVisible(false);
    loop.turn(1);
    stage.touch(Touch::ENDED, {5, 5});
    EXPECT_EQ(heard, "long tap ") << "the button was hidden under the finger";

    b->setVisible(true);
    stage.touch(Touch::BEGAN, {5, 5});
    stage.touch(Touch::MOVED, {300, 300});
    loop.turn(1);
    stage.touch(Touch::ENDED, {300, 300});
    EXPECT_EQ(heard, "long tap ") << "the finger has left the button";
}

TEST_F(ButtonTest, ScreensChangeAndExchangeItsFaces)
{
    Button* b = button("a", {0, 0, 80, 40});
    // These watch the faces without owning them, so the test can tell when the button lets go of
    // the last use of one.
    Weak<DisplayObject> up, down, hover;
    const auto give = [b](Button::State s) {
        auto face = std::make_unique<Quad>(10.f, 10.f);
        const Weak<DisplayObject> watch = face.get();
        b->setSkin(s, std::move(face));
        return watch;
    };
    up = give(Button::UP), down = give(Button::DOWN), hover = give(Button::HOVER);
    // Both states now use one face. Each swap below exchanges what two states refer to, and the
    // other states keep theirs.
    b->shareSkin(Button::DISABLED, Button::DOWN);
    stage.layOut();
    EXPECT_EQ(up->width(), 80); // stretched
    // Leaving and returning must put the faces back on the stage, including the hover face that is
    // not showing.
    stage.add(stage.take(b));
    EXPECT_EQ(up->stage(), &stage) << "an animated face plays only on the stage";
    EXPECT_EQ(hover->stage(), &stage);
    const auto kept = stage.take(b);
    EXPECT_EQ(up->stage(), nullptr);

    // After this, UP and DISABLED have the `down` face and DOWN has `up`. The second swap then
    // gives DISABLED the `hover` face and HOVER the `down` one.
    b->swapSkins(Button::UP, Button::DOWN); // as tabs do
    b->swapSkins(Button::DISABLED, Button::HOVER);
    EXPECT_EQ(b->skin(Button::UP), down.get());
    EXPECT_EQ(b->skin(Button::DOWN), up.get());
    EXPECT_EQ(b->skin(Button::DISABLED), hover.get());
    EXPECT_EQ(b->skin(Button::HOVER), down.get());

    b->setSkin(Button::UP, nullptr);
    EXPECT_TRUE(down); // still the hover face
    // HOVER was the last state with this face, so clearing it destroys the face.
    b->setSkin(Button::HOVER, nullptr);
    EXPECT_FALSE(down);
}

TEST_F(ButtonTest, TheIconStandsBesideTheCaptionOrBehindIt)
{
    using Icon = Button::Arrangement;
    auto* b = stage.make<Button>("文字");
    b->setFormat(TextStyle{.size = 40}); // 80 by 50 points
    for (const Button::State s : {Button::DEFAULT, Button::SELECTED_DEFAULT}) b->setIcon(s, std::make_unique<Quad>(10, 10));
    // Padding reads left, top, right, bottom: 20 + 3 across and 10 + 1 down are added to the
    // natural size.
    b->setArrangement({.gap = 6, .padding = {20, 10, 3, 1}});
    EXPECT_EQ(b->naturalSize(), (Point{10 + 6 + 80 + 23, 50 + 11}));
    b->setArrangement({.icon = Icon::BOTTOM, .gap = 6});
    EXPECT_EQ(b->naturalSize(), (Point{80, 66}));
    // The odd size makes centred positions fall on halves. With the icon at the left, 181 points
    // remain beside the padding and the content takes 96, so it starts at 20 + 42.5 = 62.5, which
    // becomes 63. The caption's offset does not move the icon.
    b->setSize(201, 101); // positions are whole points
    for (const auto& [side, at] : {std::pair{Icon::LEFT, Point{63, 51}},
                                   {Icon::RIGHT, {149, 51}},
                                   {Icon::TOP, {106, 23}},
                                   {Icon::BOTTOM, {106, 79}},
                                   {Icon::BEHIND, {106, 51}}}) {
        b->setArrangement({.icon = side, .gap = 6, .padding = {20, 10, 0, 0}, .captionOffset = {3, 3}});
        stage.layOut();
        for (const Button::State s : {Button::DEFAULT, Button::SELECTED_DEFAULT})
            EXPECT_EQ((Point{b->icon(s)->x(), b->icon(s)->y()}), at) << side << " " << s;
    }
    EXPECT_EQ(b->naturalSize(), (Point{80 + 20, 50 + 10})); // the icon is behind the caption
    b->setArrangement({.gap = 6, .padding = {20, 10, 3, 1}, .align = Align::RIGHT, .valign = VAlign::BOTTOM});
    stage.layOut();
    // The content is 96 wide and ends at 201 - 3 = 198, so the icon starts at 102. Downwards it
    // ends at 100 and the caption is 50 high; the icon is centred beside it, at 50 + 20 = 70.
    EXPECT_EQ(b->icon(Button::DEFAULT)->areaIn(*b), (Rect{102, 70, 10, 10}));
    b->setArrangement({.icon = Icon::BEHIND, .padding = {20, 10, 0, 0}});
    b->setText("");
    // Without a caption, the icon alone sets the size inside the padding.
    EXPECT_EQ(b->naturalSize(), (Point{10 + 20, 10 + 10}));
}

TEST_F(ButtonTest, OfRadiosAndTabsOneIsSelected)
{
    auto* row = stage.make<Box>();
    row->setLayout({.kind = Layout::ROW});
    Radio* radios[3];
    for (Radio*& r : radios) {
        r = row->make<Radio>();
        r->setSize(20, 20);
    }
    // Radios of 20 points stand side by side, so 25 hits the second and 45 the third. Selecting
    // the third must release the second.
    tap({25, 5});
    for (int i = 0; i < 2; ++i) { // a second tap does not deselect it
        tap({45, 5});
        EXPECT_FALSE(radios[1]->selected());
        EXPECT_TRUE(radios[2]->selected());
    }

    auto* check = stage.make<Check>();
    check->setSize(20, 20);
    check->move(0, 50);
    bool heardOf = false;
    // Reads the selection while being told of the tap, so the check has to change its state before
    // it announces.
    check->triggered.add(&listener, [&](Button&) { heardOf = check->selected(); });
    for (const bool ticked : {true, false}) {
        tap({5, 55});
        EXPECT_EQ(check->selected(), ticked);
        EXPECT_EQ(heardOf, ticked);
    }
    // Setting the state it already has must stay silent; any call here fails the test.
    check->selectionChanged.add(&listener, [](ToggleButton&) { ADD_FAILURE(); });
    check->setSelected(false); // as it is

    auto* tabs = stage.make<TabBar>(std::vector<std::string>{"", "", ""});
    tabs->move(0, 100);
    tabs->setSize(300, 30);
    tabs->selectionChanged.add(&listener, [this](int now) { heard += std::to_string(now) + " "; });
    EXPECT_EQ(tabs->selectedIndex(), 0);
    tap({150, 110});
    // Tapping the tab that is already selected announces nothing, so "1 " is heard once.
    tap({150, 110});
    EXPECT_EQ(heard, "1 ");
    EXPECT_EQ(tabs->child(size_t(1))->areaIn(*tabs), (Rect{100, 0, 100, 30}));
    tabs->select(2);
    // An index of -1 leaves no tab selected and is announced like any other change.
    tabs->select(-1);
    EXPECT_EQ(heard, "1 2 -1 ");
}
