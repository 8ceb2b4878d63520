/*
 * Scrolls a list by simulated fingers, wheel notches, bar drags and direct calls, and checks where
 * its content comes to stand. Time passes only when a test turns the loop, so speeds follow from
 * the number of steps in a drag. A gesture is made of drag(), which leaves the finger down, then
 * lift(), then rest(), which lets throws and springs run out. Two tests give touches their own
 * times through TapFilter::when instead, to separate the moment of a touch from the frame that
 * delivers it.
 */
#include "engine/controls/ScrollContainer.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "engine/controls/ScrollBar.h"
#include "engine/controls/ScrollText.h"
#include "engine/display/Image.h"
#include "engine/display/TapFilter.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

// A view of 100 by 200 onto a column of twenty cells of 50.
struct ScrollContainerTest : testing::Test {
    // Twenty cells of 50 are 1000 high, less the 200 in view.
    static constexpr float LARGEST = 800;
    Loop loop;
    Stage stage;
    ScrollContainer* list = stage.make<ScrollContainer>();
    int ends = 0;
    ScrollBar* bar = nullptr; // the vertical one

    ScrollContainerTest()
    {
        list->setSize(100, 200);
        list->setLayout({Layout::COLUMN});
        for (int i = 0; i < 20; ++i) list->make<Quad>(100, 50);
        list->scrollEnded.add(list, [this] { ++ends; });
        list->setBarMaker([this](bool vertical) {
            auto made = std::make_unique<ScrollBar>(vertical, UNTHEMED);
            made->setThumb(std::make_unique<Quad>(6, 6));
            made->setBackground(std::make_unique<Quad>(6, 6));
            // Names the bar made last: when a test changes the kind of bars, the list may ask for
            // a new one. The list owns it.
            if (vertical) bar = made.get();
            return made;
        });
    }

    // Moves in equal steps, one per frame of 1/60 s, and does not lift the finger. A hundred
    // pixels in 5 steps are 1200 a second. With no distance and one step it is a plain press.
    void drag(Point from, Point by, int steps)
    {
        stage.touch(Touch::BEGAN, from);
        for (int i = 1; i <= steps; ++i) {
            stage.touch(Touch::MOVED, from + by * (float(i) / float(steps)));
            loop.turn(1 / 60.);
        }
    }
    void lift(Point at) { stage.touch(Touch::ENDED, at); }
    void rest()
    {
        // Five seconds, enough for a throw and the spring at an edge to finish.
        for (int i = 0; i < 300; ++i) loop.turn(1 / 60.);
        EXPECT_FALSE(list->scrolling());
    }
};

}

TEST_F(ScrollContainerTest, ADragScrollsAndTakesTheTouchFromWhatItBeganOn)
{
    DisplayObject* cell = list->child(size_t(1));
    std::string seen, seenBehind;
    cell->touched.add(cell, [&](const Touch& t) { seen += text(int(t.phase), t.cancelled ? "! " : " "); });
    stage.touched.add(&stage, [&](const Touch& t) { seenBehind += text(int(t.phase), t.cancelled ? "! " : " "); });
    stage.touch(Touch::BEGAN, {50, 60});
    // Four pixels are too few to take the touch from the cell, though the list already counts as
    // scrolling while the finger is down.
    stage.touch(Touch::MOVED, {50, 56});
    EXPECT_TRUE(list->scrolling());
    lift({50, 56});
    EXPECT_FALSE(list->scrolling());
    EXPECT_EQ(seen, "0 1 2 "); // a finger that trembles still presses
    EXPECT_EQ(list->position(), Point{});

    seen.clear();
    seenBehind.clear();
    drag({50, 60}, {20, -40}, 4); // a little sideways, where there is nothing to scroll
    // The first step, 10 down the list, is already enough. The cell still hears that move, then a
    // cancelled end.
    EXPECT_EQ(seen, "0 1 2! ");
    EXPECT_EQ(seenBehind, "0 2! "); // once cancelled, it receives no more of this touch
    // The full way of the finger, including the part that was needed to recognise the drag.
    EXPECT_EQ(list->position(), (Point{0, 40}));
    EXPECT_EQ(cell->y(), 50); // its position in the list does not change
    EXPECT_EQ(cell->toStage({}).y, 10);
    EXPECT_EQ(stage.hit({50, 20}), cell);
    for (int i = 0; i < 10; ++i) loop.turn(1 / 60.); // held still: nothing is thrown
    lift({50, 20});
    rest();
    EXPECT_NEAR(list->position().y, 40, 1);
    // The trembling press before did not count as a scroll that ended.
    EXPECT_EQ(ends, 1);
}

TEST_F(ScrollContainerTest, AThrowRunsOnAndATouchStopsIt)
{
    // 1200 pixels a second, so ten more frames could carry it up to 200 further.
    drag({50, 190}, {0, -100}, 5);
    lift({50, 90});
    const float left = list->position().y;
    for (int i = 0; i < 10; ++i) loop.turn(1 / 60.);
    EXPECT_GT(list->position().y, left + 100);

    bool pressed = false;
    for (size_t i = 0; i < list->count(); ++i)
        list->child(i)->touched.add(list, [&](const Touch& t) { pressed |= t.phase == Touch::ENDED && !t.cancelled; });
    // The touch catches the list while it runs. It must stop there, and the cell under the finger
    // must not take this for a press.
    stage.touch(Touch::BEGAN, {50, 100});
    const float caught = list->position().y;
    loop.turn(1 / 60.);
    lift({50, 100});
    rest();
    EXPECT_EQ(list->position().y, caught);
    EXPECT_FALSE(pressed);

    drag({50, 190}, {0, -100}, 5);
    lift({50, 90});
    // Setting a position during a throw ends the throw. The position keeps its fraction, while the
    // shift used for drawing is rounded to whole pixels.
    list->setPosition({0, 10.4f}); // as another tab does
    rest();
    EXPECT_EQ(list->position().y, 10.4f);
    EXPECT_EQ(list->shift().y, -10) << "between two pixels it looks blurred";

    drag({50, 190}, {0, -100}, 5);
    // One pixel in the last frame alone would mean 60 a second. The finger lifts near 111, so
    // passing 250 needs a speed measured over more of its way.
    stage.touch(Touch::MOVED, {50, 89}); // the last bit of its way says little about its speed
    loop.turn(1 / 60.);
    lift({50, 89});
    rest();
    EXPECT_GT(list->position().y, 250);
}

// The window delivers touches once a frame, each with the time at which it happened.
TEST_F(ScrollContainerTest, AThrowGoesAsFarOnASlowPhone)
{
    // Plays the same gesture, 60 pixels in 0.1 s, at a given frame length and returns where the
    // list rests. Touches carry their own times, while the loop turns only for whole frames that
    // have passed. At 1/6 s a frame, no turn falls between the first touch and the last, so a
    // speed taken from frames would be useless.
    const auto thrown = [this](double frame, double pause) {
        double served = 0;
        const auto tell = [&](Touch::Phase phase, float y, double when) {
            for (; served + frame < when; served += frame) loop.turn(frame);
            TapFilter::when = 100 + when;
            stage.touch(phase, {50, y});
            // Reset after each touch, so that later ones do not inherit a stale time.
            TapFilter::when.reset();
        };
        list->setPosition({});
        tell(Touch::BEGAN, 190, 0);
        for (int i = 1; i <= 6; ++i) tell(Touch::MOVED, 190 - 10.f * float(i), i / 60.);
        tell(Touch::ENDED, 130, 0.11 + pause);
        rest();
        return list->position().y;
    };
    const float far = thrown(1 / 60., 0);
    EXPECT_GT(far, 300);
    EXPECT_LT(far, 500);
    for (const double frame : {1 / 120., 1 / 20., 1 / 6.}) {
        EXPECT_NEAR(thrown(frame, 0), far, 5) << frame;
        EXPECT_NEAR(thrown(frame, 0.1), 60, 1) << frame; // a finger that has stopped throws nothing
    }
}

// The second finger rests on the list, or trembles there.
TEST_F(ScrollContainerTest, ASecondFingerChangesNoThrow)
{
    // The first finger moves 10 pixels every 16 ms. The second, if there is one, reports 1 ms
    // before each of those moves, so a speed measured from the latest touch of either finger would
    // come out as 10 pixels in 1 ms.
    const auto thrown = [this](bool second, double pause) {
        double when = 100;
        const auto tell = [&](Touch::Phase phase, Point at, int finger, double passed) {
            TapFilter::when = when += passed;
            stage.touch(phase, at, finger);
            TapFilter::when.reset();
        };
        const auto tremble = [&](int i) {
            if (second) tell(Touch::MOVED, {20, 100 + float(i % 2)}, 1, 0);
        };
        list->setPosition({});
        tell(Touch::BEGAN, {50, 190}, 0, 0);
        if (second) tell(Touch::BEGAN, {20, 100}, 1, 0);
        for (int i = 1; i <= 6; ++i) {
            when += 0.015;
            tremble(i);
            tell(Touch::MOVED, {50, 190 - 10.f * float(i)}, 0, 0.001);
        }
        when += pause;
        // The other finger moves just before the lift, which must not make the halted one seem to
        // be moving.
        tremble(0);
        tell(Touch::ENDED, {50, 130}, 0, 0.001);
        rest();
        // Lifted only after the list has come to rest, so a finger lying still does not keep it
        // scrolling.
        if (second) tell(Touch::ENDED, {20, 100}, 1, 0);
        return list->position().y;
    };
    EXPECT_GT(thrown(false, 0), 300);
    EXPECT_NEAR(thrown(true, 0), thrown(false, 0), 0.1);
    EXPECT_EQ(thrown(true, 0.1), 60) << "the finger has stopped";
}

TEST_F(ScrollContainerTest, AThrowEndsWhereThePhoneSleepsForDays)
{
    drag({50, 190}, {0, -100}, 5);
    lift({50, 90});
    // A single turn of four days: the movement must cope with a huge step and still come to an
    // end.
    loop.turn(4 * 86400.);
    rest();
}

TEST_F(ScrollContainerTest, EdgesSpringBackOrHold)
{
    drag({50, 50}, {0, 100}, 5);
    // A new layout in the middle of a pull must not snap the list back to its edge.
    list->child(size_t(0))->setWidth(90); // such as a countdown
    stage.layOut();
    EXPECT_NEAR(list->position().y, -50, 0.1); // half as far as the finger
    EXPECT_EQ(bar->thumb()->y(), 0);
    lift({50, 150});
    rest();
    EXPECT_EQ(list->position().y, 0);
    // The pull and its spring back end as one scroll.
    EXPECT_EQ(ends, 1);

    list->scrollToEnd();
    EXPECT_EQ(list->position().y, LARGEST);
    drag({50, 190}, {0, -150}, 2);
    // 150 pixels beyond the end count for half, as at the start.
    EXPECT_NEAR(list->position().y, LARGEST + 75, 0.1);
    EXPECT_EQ(bar->thumb()->y(), bar->height() - bar->thumb()->height());
    // 150 pixels in two frames are 4500 a second, so without the edge's resistance it would run
    // far past 200.
    lift({50, 40}); // thrown against the edge
    float farthest = 0;
    for (int i = 0; i < 60; ++i) {
        loop.turn(1 / 60.);
        farthest = std::max(farthest, list->position().y);
    }
    EXPECT_LT(farthest, LARGEST + 200);
    EXPECT_EQ(list->position().y, LARGEST);
    EXPECT_FALSE(list->scrolling());

    list->setElastic(false);
    drag({50, 190}, {0, -150}, 2);
    EXPECT_EQ(list->position().y, LARGEST);
    lift({50, 40});
    loop.turn(1 / 60.);
    EXPECT_EQ(list->position().y, LARGEST);
}

TEST_F(ScrollContainerTest, ComesToRestWhenItLeavesTheStage)
{
    drag({50, 50}, {0, 100}, 5);
    // Taking it hands over ownership, so it must be held here for the list to be used below. The
    // pull of 50 is dropped at once, without telling that a scroll ended.
    const std::unique_ptr<DisplayObject> kept = stage.take(list);
    EXPECT_FALSE(list->scrolling());
    EXPECT_EQ(list->position().y, 0);
    lift({50, 150});
    rest();
    EXPECT_EQ(ends, 0);
}

TEST_F(ScrollContainerTest, PoliciesDecideWhatThePlayerCanDo)
{
    struct Case {
        ScrollContainer::Policy vertical;
        size_t cells;
        bool scrolls;
    };
    for (const auto& [vertical, cells, scrolls] : std::initializer_list<Case>{
             {ScrollContainer::AUTO, 20, true},
             {ScrollContainer::AUTO, 4, false},
             {ScrollContainer::ON, 4, true}, // pulls, and springs back
             {ScrollContainer::OFF, 20, false},
         }) {
        list->removeAll();
        while (list->count() < cells) list->make<Quad>(100, 50);
        // The list needs the size of its new content before the drag, since AUTO depends on
        // whether there is more than the view holds.
        stage.layOut();
        list->setPolicies(ScrollContainer::AUTO, vertical);
        drag({50, 50}, {0, 40}, 2);
        // The finger moves down from the start, so what moves is the pull beyond the edge. Four
        // cells fill the view exactly, which leaves AUTO nothing to scroll.
        EXPECT_EQ(list->position().y != 0, scrolls) << vertical << " " << cells;
        EXPECT_EQ(bar->visible(), vertical == ScrollContainer::AUTO && scrolls) << vertical << " " << cells;
        lift({50, 90});
        rest();
    }
    // The last case left the policy OFF, which binds the finger but not the program.
    list->setPosition({0, 99}); // by the program: always
    EXPECT_EQ(list->position().y, 99);
}

TEST_F(ScrollContainerTest, TheInnerOneTakesOnlyItsOwnDirection)
{
    list->removeAll();
    auto* strip = list->make<ScrollContainer>();
    strip->setSize(100, 600);
    strip->setLayout({Layout::ROW});
    for (int i = 0; i < 5; ++i) strip->make<Quad>(100, 50);
    // Mostly sideways, so the strip takes it and the list stays. The next drag also begins on the
    // strip but runs mostly upwards, so it goes to the list.
    drag({90, 30}, {-60, 4}, 3);
    lift({30, 34});
    rest();
    EXPECT_GT(strip->position().x, 50);
    EXPECT_EQ(list->position().y, 0);
    const float x = strip->position().x;
    drag({90, 130}, {4, -60}, 3);
    EXPECT_EQ(strip->position().x, x);
    EXPECT_EQ(list->position().y, 60);
    lift({94, 70});
    rest();
    strip->setPolicies(ScrollContainer::OFF, ScrollContainer::AUTO);
    drag({90, 130}, {-60, 4}, 3);
    EXPECT_EQ(strip->position().x, x);
}

TEST_F(ScrollContainerTest, PositionsFitTheContentOfTheMoment)
{
    // The list must lay itself out first, or there would be no content to limit 5000 by.
    list->setVerticalPosition(5000); // before anything was laid out
    EXPECT_EQ(list->position().y, LARGEST);
    int told = 0;
    list->scrolled.add(list, [&] { ++told; });
    list->removeAll(10);
    stage.layOut();
    list->setVerticalPosition(300); // no news
    EXPECT_EQ(list->position().y, 300);
    // Ten cells leave 300 as the largest position, so the layout moves the list from 800 and tells
    // it once. Setting 300 again moves nothing.
    EXPECT_EQ(told, 1);

    for (const float y : {200.f, 100.f}) {
        const float from = list->position().y;
        list->scrollTo({0, y}, 0.5);
        loop.turn(0.25);
        // Half of the time covers 1 - 0.5³ of the way: from 300 to 200 it stands at 212.5.
        EXPECT_NEAR(list->position().y, from + (y - from) * 0.875f, 0.1); // it slows down
        rest();
        EXPECT_EQ(list->position().y, y);
    }
    EXPECT_EQ(ends, 2);
    list->scrollTo({0, 250});
    loop.turn(0.1);
    list->setVerticalPosition(100); // ends the movement
    rest();
    EXPECT_EQ(list->position().y, 100);
    // Each notch adds 60 to where the list is heading, not to where it is, so three quick ones
    // arrive at 280 although the first has not finished.
    for (int notch = 0; notch < 3; ++notch) {
        stage.turnWheel({50, 50}, {0, 1});
        loop.turn(0.01);
    }
    rest();
    EXPECT_EQ(list->position().y, 100 + 3 * 60);
    for (const float notches : {99.f, -99.f}) {
        stage.turnWheel({50, 50}, {0, notches});
        rest();
        EXPECT_EQ(list->position().y, notches > 0 ? 300 : 0);
    }

    list->removeAll();
    // A fifth of a pixel too much in both directions must not make the list scrollable.
    list->make<Quad>(100.2f, 200.2f); // only a rounding error larger than the view
    EXPECT_EQ(list->largestPosition(), Point{});
}

TEST_F(ScrollContainerTest, AFixedBarScrollsWhereDraggingIsOff)
{
    stage.layOut(); // has a floating one at first
    list->setDraggable(false);
    list->setBars(ScrollContainer::NO_BARS, ScrollContainer::FIXED);
    drag({50, 150}, {0, -100}, 3);
    EXPECT_EQ(list->position().y, 0);
    EXPECT_TRUE(bar->background());
    lift({50, 50});

    // Starts on the thumb at the top and goes far past the track, where the position must stop at
    // its limit.
    drag({96, 10}, {0, 500}, 3); // the thumb
    EXPECT_EQ(list->position().y, LARGEST);
    lift({96, 510});
    EXPECT_EQ(ends, 1);
    // A press on the track brings the middle of the thumb to the finger: halfway down the bar is
    // half of the largest position.
    drag({96, 100}, {}, 1); // the middle of the track
    EXPECT_NEAR(list->position().y, LARGEST / 2, 5);
    lift({96, 100});
    // The thumb is a fifth of the track, about 40 high around 100, so 110 lies on it and must not
    // centre it again.
    drag({96, 110}, {}, 1); // the thumb's lower part: it stays where it is
    EXPECT_NEAR(list->position().y, LARGEST / 2, 5);
    lift({96, 110});
    stage.touch(Touch::HOVER, {96, 180}); // the mouse goes on without its button
    EXPECT_NEAR(list->position().y, LARGEST / 2, 5);
}

TEST_F(ScrollContainerTest, AWheelScrollsWhatCanMove)
{
    auto* strip = list->add(std::make_unique<ScrollContainer>(), 0);
    strip->setSize(100, 50);
    strip->setLayout({Layout::ROW});
    for (int i = 0; i < 3; ++i) strip->make<Quad>(100, 50);
    // The strip cannot move down, so a vertical notch moves it sideways. Once a single cell is
    // left in it, the notch passes on to the list.
    stage.turnWheel({50, 20}, {0, 1});
    rest();
    EXPECT_EQ(strip->position(), (Point{60, 0}));
    EXPECT_EQ(list->position(), Point{});
    stage.turnWheel({50, 20}, {1, 0}); // sideways
    rest();
    EXPECT_EQ(strip->position(), (Point{120, 0}));
    strip->removeAll(1);
    stage.turnWheel({50, 20}, {0, 1});
    rest();
    EXPECT_EQ(list->position(), (Point{0, 60}));
}

TEST_F(ScrollContainerTest, BarsStandAtTheLowerAndTheRightEdge)
{
    list->setBars(ScrollContainer::FIXED, ScrollContainer::FIXED);
    std::vector<ScrollBar*> bars;
    list->setBarMaker([&](bool vertical) {
        auto made = std::make_unique<ScrollBar>(vertical, UNTHEMED);
        made->setThumb(std::make_unique<Quad>(6, 6));
        bars.push_back(made.get());
        return made;
    });
    list->make<Quad>(200, 200);
    // The content is 200 by 1200, so the largest position is 100 across and 1000 down.
    list->setPosition({50, 500}); // in the middle of both
    ASSERT_EQ(bars.size(), 2u);
    // Six thick and 2 from the edges: 100 - 4 = 96 long, at 200 - 6 - 2 = 192. Half the width is
    // in view, so the thumb is 48 long and centred at 2 + 24 = 26.
    EXPECT_EQ(bars[0]->areaIn(*list), (Rect{2, 192, 96, 6}));
    EXPECT_EQ(bars[0]->thumb()->areaIn(*list), (Rect{26, 192, 48, 6}));
    EXPECT_EQ(bars[1]->areaIn(*list), (Rect{92, 2, 6, 196}));
    EXPECT_NEAR(bars[1]->thumb()->areaIn(*list).y, 100 - bars[1]->thumb()->height() / 2, 0.1);
    // Six pixels above the bar. The thumb has 48 to travel for a range of 100, so 24 add 50.
    drag({50, 186}, {24, 0}, 3); // a finger may miss the bar by a little
    EXPECT_EQ(list->position(), (Point{100, 500}));
    list->removeAll(1);
    stage.layOut();
    EXPECT_FALSE(bars[0]->visible() || bars[1]->visible());
    // A hidden bar must not catch touches meant for the content below it.
    EXPECT_EQ(stage.hit({96, 10}), list->child(size_t(0)));

    bars.clear();
    list->make<Quad>(200, 900);
    list->setBars(ScrollContainer::NO_BARS, ScrollContainer::FLOATING);
    stage.layOut();
    EXPECT_EQ(bars.size(), 1u);
}

TEST_F(ScrollContainerTest, AFloatingBarShowsWhileTheContentMoves)
{
    stage.layOut();
    EXPECT_EQ(bar->alpha(), 0);
    drag({50, 150}, {0, -80}, 8);
    EXPECT_EQ(bar->alpha(), 1);
    EXPECT_FALSE(bar->background()) << "the track would cover the content";
    const Rect thumb = bar->thumb()->areaIn(*bar);
    EXPECT_NEAR(thumb.height, bar->height() / 5, 0.1); // a fifth of the content is in view
    // 80 of 800 are a tenth of the way, and so a tenth of the free track.
    EXPECT_NEAR(thumb.y, (bar->height() - thumb.height) / 10, 0.1);
    lift({50, 70});
    // Waits just until the bar starts to fade, so the next drag begins in the middle of that.
    for (int i = 0; i < 300 && bar->alpha() == 1; ++i) loop.turn(1 / 60.);
    drag({50, 150}, {0, -60}, 60); // again, for a second, while it fades
    EXPECT_EQ(bar->alpha(), 1);
    lift({50, 90});
    rest();
    EXPECT_EQ(bar->alpha(), 0);
    list->removeAll(10);
    stage.layOut();
    EXPECT_NEAR(bar->thumb()->height(), bar->height() * 2 / 5, 0.1);
    list->make<Quad>(100, 50000);
    stage.layOut();
    EXPECT_GT(bar->thumb()->height(), 20) << "too short to be seen";
}

TEST_F(ScrollContainerTest, AnotherTextBeginsAtItsTop)
{
    auto* story = stage.make<ScrollText>("一二三四五六七八九十一二三四五六七八九十");
    story->label->setFormat(TextStyle{.size = 20});
    story->setSize(100, 50);
    story->scrollToEnd();
    EXPECT_EQ(story->position().y, 50); // four lines, of which two are in view
    // As long as the text before, so the old position would still be valid; only a deliberate
    // return brings it to 0.
    story->setText("十九八七六五四三二一十九八七六五四三二一");
    EXPECT_EQ(story->position().y, 0);
    EXPECT_TRUE(story->label->text().starts_with("十九"));
}

TEST_F(ScrollContainerTest, ContentLargerThanTheViewBeginsAtItsStart)
{
    list->setLayout({Layout::COLUMN, 0, {}, Align::CENTRE, VAlign::BOTTOM});
    stage.layOut();
    // Aligned to the bottom, the first cell would stand at 200 - 1000 = -800, where no scrolling
    // could reach it.
    EXPECT_EQ(list->child(size_t(0))->y(), 0);
    list->removeAll(2);
    stage.layOut();
    EXPECT_EQ(list->child(size_t(0))->y(), 100); // short content stands at the bottom
}
