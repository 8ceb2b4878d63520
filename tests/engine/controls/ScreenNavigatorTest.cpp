/*
 * Drives a navigator that holds named screens and shows one of them at a time, with or without a
 * transition. A test screen appends "+name" when it joins the stage, "-name" when it leaves and
 * "~name" when it is destroyed, so a single string shows the order of events. The fixture
 * registers a, b and c under the keys A, B and C. Transitions advance only as far as a test turns
 * the loop.
 */
#include "engine/controls/ScreenNavigator.h"

#include "engine/base/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

#include <gtest/gtest.h>
#include <numbers>

using namespace engine;

namespace
{

// Global, so it outlives the screens and their destructors can still write to it.
std::string story;

struct Screen : Control {
    explicit Screen(std::string name)
    {
        setName(std::move(name));
        setSize(400, 200);
    }
    ~Screen() override { story += "~" + name(); }
    void addToStage() override
    {
        story += "+" + name();
        // The hook is emptied before it runs, so it runs once even if it brings the same screen
        // back. The entry is written first, so whatever the hook causes follows it in the string.
        if (onJoin) std::exchange(onJoin, {})();
    }
    void removeFromStage() override
    {
        story += "-" + name();
        if (onLeave) std::exchange(onLeave, {})();
    }
    std::function<void()> onJoin, onLeave;
};

struct ScreenNavigatorTest : testing::Test {
    Loop loop;
    Stage stage;
    ScreenNavigator* nav = stage.make<ScreenNavigator>();
    Screen* a = nav->addScreen("A", std::make_unique<Screen>("a"));
    Screen* b = nav->addScreen("B", std::make_unique<Screen>("b"));
    Screen* c = nav->addScreen("C", std::make_unique<Screen>("c"));
    // Runs after the members are built, and drops what the screens of the preceding test wrote as
    // they were destroyed.
    ScreenNavigatorTest() { story.clear(); }
};

}

TEST_F(ScreenNavigatorTest, ShowsOneScreenAndKeepsTheOthers)
{
    int changes = 0;
    nav->changed.add(nav, [&] { ++changes; });
    nav->show("A");
    nav->show("A");
    nav->show("B");
    nav->show("nowhere");
    EXPECT_EQ(nav->active(), b);
    nav->clear();
    EXPECT_EQ(nav->active(), nullptr);
    nav->show("A");
    loop.turn(1);
    EXPECT_EQ(story, "+a-a+b-b+a");
    // A, B, the clearing and A again; the repeated A and the unknown name count for nothing.
    EXPECT_EQ(changes, 4);
    EXPECT_THROW(nav->addScreen("A", std::make_unique<Screen>("d")), std::logic_error);
}

TEST_F(ScreenNavigatorTest, AScreenMayCloseOrReplaceItselfAndBeReplacedAsItJoins)
{
    nav->show("A");
    a->touched.add(a, [&](const Touch& t) {
        if (t.phase == Touch::ENDED) nav->show("B", ScreenNavigator::COVER);
    });
    // Runs while B is still joining over A. The plain show ends that cover first, so a leaves,
    // then b, and only then c joins.
    b->onJoin = [&] { nav->show("C"); };
    stage.touch(Touch::BEGAN, {10, 10});
    stage.touch(Touch::ENDED, {10, 10});
    EXPECT_EQ(nav->active(), c);
    EXPECT_EQ(a->stage(), nullptr);
    EXPECT_EQ(b->stage(), nullptr);
    c->touched.add(c, [&](const Touch&) { nav->clear(); });
    stage.touch(Touch::BEGAN, {10, 10});
    loop.turn(1);
    EXPECT_EQ(story, "+a+b-a-b+c-c");
}

TEST_F(ScreenNavigatorTest, TheOldScreenMayStayUntilTheNewOneIsReady)
{
    nav->show("A");
    nav->show("B", ScreenNavigator::KEEP);
    loop.turn(5);
    EXPECT_EQ(nav->active(), b);
    EXPECT_EQ(story, "+a+b");
    nav->endTransition();
    EXPECT_EQ(story, "+a+b-a");
    nav->show("C", ScreenNavigator::KEEP);
    // Clearing in the middle of a kept transition takes the old screen off before the new one.
    nav->clear();
    EXPECT_EQ(story, "+a+b-a+c-b-c");
}

TEST_F(ScreenNavigatorTest, AScreenMayEndAllOfThem)
{
    nav->show("A");
    // The navigator leaves the stage from within its own show(). Both screens still leave once,
    // before any screen is destroyed.
    c->onJoin = [&] { nav->removeFromParent(); };
    nav->show("C", ScreenNavigator::FLIP);
    loop.turn(1);
    EXPECT_EQ(story, "+a+c-a-c~b~a~c");

    story.clear();
    nav = stage.make<ScreenNavigator>();
    nav->addScreen("D", std::make_unique<Screen>("d"))->onLeave = [&] { nav->removeFromParent(); };
    nav->show("D");
    nav->clear();
    loop.turn(1);
    EXPECT_EQ(story, "+d-d~d");
}

TEST_F(ScreenNavigatorTest, AScreenMayComeBackAsItLeaves)
{
    nav->show("A");
    a->onLeave = [&] { nav->show("A"); };
    nav->clear();
    EXPECT_EQ(nav->active(), a);
    EXPECT_EQ(a->stage(), &stage);
    nav->clear();
    EXPECT_EQ(story, "+a-a+a-a");
}

TEST_F(ScreenNavigatorTest, AFlipTurnsBothScreensAndLeavesThemAsTheyWere)
{
    // Not zero, so that the end of the test can tell a restored position from a reset one.
    b->move(7, 0);
    nav->show("A");
    nav->show("B", ScreenNavigator::FLIP);
    loop.turn(0.1);
    EXPECT_TRUE(a->stage());
    EXPECT_GT(a->rotationY(), 0);                             // it turns away
    EXPECT_NEAR(b->rotationY(), -std::numbers::pi / 2, 1e-4); // and the other stands on its edge until then
    EXPECT_EQ(a->pivotX(), 200);
    EXPECT_EQ(a->toStage({}), Point{}); // it turns where it stands
    // 0.9 s in all: a has reached its edge and b is on its way in. Three more turns make 1.2 s, by
    // when the flip is over.
    for (int i = 0; i < 8; ++i) loop.turn(0.1);
    EXPECT_NEAR(a->rotationY(), std::numbers::pi / 2, 1e-4);
    EXPECT_GT(b->rotationY(), -1);
    for (int i = 0; i < 3; ++i) loop.turn(0.1);
    EXPECT_FALSE(a->stage());
    EXPECT_EQ(b->toStage({}), (Point{7, 0}));
    EXPECT_EQ(b->pivotX(), 0);
    EXPECT_EQ(b->rotationY(), 0);
    EXPECT_EQ(a->rotationY(), 0);
}

TEST_F(ScreenNavigatorTest, ACoverSlidesInUntilAnotherScreenIsShown)
{
    nav->show("B");
    nav->show("C", ScreenNavigator::COVER);
    EXPECT_EQ(c->x(), nav->width()); // beyond the right edge
    loop.turn(0.1);
    EXPECT_GT(c->x(), 100);
    EXPECT_EQ(c->toStage({}).x, c->x());
    nav->show("A"); // without a transition, while the last one still runs
    EXPECT_EQ(c->x(), 0);
    EXPECT_FALSE(b->stage());
    EXPECT_FALSE(c->stage());

    nav->show("C", ScreenNavigator::COVER);
    loop.turn(0.6);
    EXPECT_FALSE(a->stage());
}

TEST_F(ScreenNavigatorTest, AFlipThatTurnsBackTakesItsWholeTime)
{
    nav->show("A");
    nav->show("B", ScreenNavigator::FLIP);
    loop.turn(0.5);
    nav->show("A", ScreenNavigator::FLIP);
    loop.turn(0.7);
    // Had the second flip gone on from the first one's 0.5 s, 1.2 s would have passed and b would
    // be gone.
    EXPECT_TRUE(b->stage());
    EXPECT_NEAR(b->rotationY(), std::numbers::pi / 2, 1e-4);
}

TEST_F(ScreenNavigatorTest, StandsBetweenWhatItsOwnerAddsAndLetsTouchesThrough)
{
    Quad* behind = stage.add(std::make_unique<Quad>(1280, 720), 0);
    nav->setSize(1280, 720);
    EXPECT_EQ(stage.hit({600, 500}), behind);
    nav->show("A");
    // Index 0 puts it below the screens, while the alert is added above them. B, shown afterwards,
    // must still go between the two.
    Quad* host = nav->add(std::make_unique<Quad>(100, 100), 0);
    Quad* alert = nav->make<Quad>(50, 50);
    nav->show("B");
    EXPECT_EQ(stage.hit({20, 20}), alert);
    EXPECT_EQ(stage.hit({70, 70}), b);
    nav->clear();
    EXPECT_EQ(stage.hit({70, 70}), host);
}

TEST_F(ScreenNavigatorTest, KeptScreensEndWithIt)
{
    int calls = 0;
    // These screens were never shown, yet calls waiting on them, or on their backgrounds, must end
    // with them.
    a->after(Milliseconds(1), [&] { ++calls; });
    a->setBackground(std::make_unique<Quad>(1, 1));
    a->background()->after(Milliseconds(1), [&] { ++calls; });
    nav->removeFromParent();
    loop.turn(1);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(story, "~a~b~c");
}
