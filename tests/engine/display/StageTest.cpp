/*
 * Drives a Stage by hand and checks joining and leaving, child order, tweens, coordinates, touches
 * and the dropping of mistaken taps. Hooks and listeners append to strings, and comparing a whole
 * string catches wrong order and repeats as well as omissions. Time passes where a test calls
 * loop.turn with seconds; touches come in through stage.touch. The tests of taps set static
 * predicates in TapFilter and must clear them at the end for the tests that follow.
 */
#include "engine/display/Stage.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/display/Image.h"
#include "engine/display/TapFilter.h"

#include <gtest/gtest.h>
#include <numbers>

using namespace engine;

namespace
{

std::string story;

// Logs "+name" or "-name" before running the callback, so whatever the callback sets off appears
// after its cause. The join callback goes through the constructor because make on a live parent
// joins the node before returning.
struct Node : Container {
    explicit Node(std::string name, std::function<void(Node&)> onJoin = {}) : _onJoin(std::move(onJoin)) { setName(std::move(name)); }
    void initialize() override { ++initialized; }
    void addToStage() override
    {
        story += "+" + name();
        if (_onJoin) _onJoin(*this);
    }
    void removeFromStage() override
    {
        story += "-" + name();
        if (onLeave) onLeave();
    }
    std::function<void()> onLeave;
    int initialized = 0;

private:
    std::function<void(Node&)> _onJoin;
};

struct StageTest : testing::Test {
    Loop loop;
    Stage stage;
    StageTest() { story.clear(); }
};

// Two overlapping objects in a group. `seen` tells who receives which phase of a touch; "!" stands for cancelled.
struct TouchTest : StageTest {
    // Built in this order, so over lies on top: {10, 10} hits it, while {70, 70} is beyond its 50
    // by 50 and hits under.
    Node* group = stage.make<Node>("group");
    Quad* under = group->make<Quad>(100, 100);
    Quad* over = group->make<Quad>(50, 50);
    std::string seen;

    TouchTest()
    {
        record("under", under);
        record("over", over);
        record("group", group);
    }
    // Adds entries such as "over2! ", the digit being the phase from BEGAN = 0 to LEFT = 4. who is
    // kept as a bare pointer, so pass a literal.
    void record(const char* who, DisplayObject* o)
    {
        o->touched.add(o, [this, who](const Touch& t) { seen += text(who, int(t.phase), t.cancelled ? "! " : " "); });
    }
};

}

TEST_F(StageTest, HooksRunOnceForEachObjectWhateverTheyChange)
{
    // Off the stage, b and d just wait as children. On joining, a's hook adds c and removes b,
    // then d puts e at index 0, so the walk must cope with a list that changes under it. The
    // children end up as e, d, c and leave in that order after a.
    auto root = std::make_unique<Node>("a", [](Node& a) {
        a.make<Node>("c");      // joins at once
        a.remove(a.child("b")); // before it has joined
    });
    root->make<Node>("b");
    root->make<Node>("d", [](Node& d) { d.parent()->add(std::make_unique<Node>("e"), 0); });
    Node* a = stage.add(std::move(root));
    EXPECT_EQ(story, "+a+c+d+e");
    EXPECT_TRUE(stage.holds(a));
    story.clear();
    a->removeFromParent();
    EXPECT_EQ(story, "-a-e-d-c");
    EXPECT_FALSE(stage.holds(a)); // still in memory
}

TEST_F(StageTest, HooksMayCloseWhatTheObjectStandsIn)
{
    auto panel = std::make_unique<Node>("p");
    panel->make<Node>("a", [](Node& a) { a.parent()->removeFromParent(); });
    panel->make<Node>("b"); // never joins
    stage.add(std::move(panel));
    EXPECT_EQ(story, "+p+a-p-a");

    story.clear();
    Node* other = stage.make<Node>("p");
    Node* leaving = other->make<Node>("a");
    Node* last = other->make<Node>("b");
    // Runs amid the removal of a. A leaving object can't take the focus, and closing its parent
    // must not make it leave twice: "-a" is logged once, then p and b.
    leaving->onLeave = [&] {
        stage.setFocus(leaving);
        other->removeFromParent();
    };
    other->remove(leaving);
    EXPECT_EQ(story, "+p+a+b-a-p-b");
    EXPECT_EQ(stage.focus(), nullptr);
    EXPECT_EQ(last->stage(), nullptr);
    stage.setFocus(last);
    EXPECT_EQ(stage.focus(), nullptr);
}

TEST_F(StageTest, AHookMayPutTheObjectElsewhere)
{
    Node* from = stage.make<Node>("f");
    Node* to = stage.make<Node>("t");
    Node* moved = from->make<Node>("m");
    moved->onLeave = [&] {
        // Inside the hook the parent is still from, which tells the first departure from the
        // second. take doesn't run the hook again, and remove must then spare an object that has a
        // new parent.
        if (moved->parent() == from) to->add(from->take(moved));
    };
    from->remove(moved);
    EXPECT_EQ(moved->parent(), to);
    EXPECT_EQ(moved->stage(), &stage);
    EXPECT_EQ(moved->initialized, 1);
    to->remove(moved);
    EXPECT_EQ(story, "+f+t+m-m+m-m");
}

TEST_F(StageTest, AnErrorInAHookLeavesNothingOnTheStage)
{
    stage.joined.add(&stage, [](const DisplayObject& o) { story += "<" + o.name(); });
    stage.left.add(&stage, [](const DisplayObject& o) { story += ">" + o.name(); });
    Node* panel = stage.make<Node>("p");
    panel->make<Node>("a");
    // Thrown after "-p" is logged. The error goes to the log instead of the caller, and the child
    // still gets its signal and hook.
    panel->onLeave = [] { throw std::runtime_error("no such hero"); };
    CapturedLog log;
    panel->removeFromParent();
    EXPECT_TRUE(log.has("no such hero"));
    EXPECT_EQ(story, "<p+p<a+a>p-p>a-a");
    EXPECT_EQ(stage.count(), 0u);
}

TEST_F(StageTest, WhatIsRemovedEndsAtOnce)
{
    Node* panel = stage.make<Node>("panel");
    Node* button = panel->make<Node>("button");
    int calls = 0;
    // This and the frame listener belong to button and must end with it; the turn of a whole
    // second below would otherwise run both.
    button->after(Milliseconds(1), [&] { ++calls; });
    loop.frame.add(button, [&](double) { ++calls; });
    const Weak<Node> watch = button;
    stage.setFocus(button);
    std::vector<DisplayObject*> focused;
    stage.focusChanged.add(&stage, [&](DisplayObject* now) { focused.push_back(now); });
    panel->removeFromParent();
    EXPECT_FALSE(watch);
    EXPECT_EQ(focused, std::vector<DisplayObject*>{nullptr}) << "or the phone's keyboard stays open";
    loop.turn(1);
    EXPECT_EQ(calls, 0);
}

TEST_F(StageTest, ChildrenStandInTheOrderGiven)
{
    Node* a = stage.make<Node>("a");
    Node* c = stage.make<Node>("c");
    stage.addBeneath(std::make_unique<Node>("b"), c);
    stage.addBeneath(std::make_unique<Node>("d"), nullptr); // beneath none: on top
    const auto order = [this] {
        std::string names;
        for (size_t i = 0; i < stage.count(); ++i) names += stage.child(i)->name();
        return names;
    };
    EXPECT_EQ(order(), "abcd");
    // The index counts without the moved child: taking a out leaves bcd, and place 2 there gives
    // bcad. An index past the end, such as 9, means last.
    stage.setIndex(a, 2);
    EXPECT_EQ(order(), "bcad");
    stage.setIndex(c, 9);
    EXPECT_EQ(order(), "badc");
    stage.make<Node>("a");
    EXPECT_EQ(stage.child("a"), a); // the first
}

TEST_F(StageTest, TweensChangeEachProperty)
{
    Quad* quad = stage.make<Quad>(40, 20);
    quad->move(10, 5);
    quad->setScaleX(2);
    quad->setScaleY(3);
    Node* card = stage.make<Node>("card");
    tween(*card, 0).by(ROTATION_X, 1).by(ROTATION_Y, 2);
    // by adds to the present value: scale 2 becomes 4, alpha 1 becomes .75. Width goes from 40 to
    // 43, as it is measured before scaling. With a duration of 0, a turn of no length is enough.
    tween(*quad, 0).by(X, 1).by(Y, 1).by(SCALE_X, 2).by(SCALE_Y, 2).by(ROTATION, 1.5).by(ALPHA, -.25).by(WIDTH, 3).by(HEIGHT, 3);
    loop.turn(0);
    EXPECT_EQ(
        (std::array{quad->x(), quad->y(), quad->scaleX(), quad->scaleY(), quad->rotation(), quad->alpha(), quad->width(), quad->height()}),
        (std::array{11.f, 6.f, 4.f, 5.f, 1.5f, .75f, 43.f, 23.f}));
    EXPECT_EQ((Point{card->rotationX(), card->rotationY()}), (Point{1, 2}));
}

TEST_F(StageTest, PlacesAreCarriedThroughPivotScaleAndRotation)
{
    Node* outer = stage.make<Node>("outer");
    outer->move(100, 50);
    outer->setScale(2);
    Quad* quad = outer->make<Quad>(40, 20);
    quad->setPivot(20, 10);
    quad->move(30, 30);
    quad->setScaleX(3);
    quad->setRotation(std::numbers::pi_v<float> / 2);
    // Relative to the pivot the corner is (-20, -10); scaled (-60, -10), turned (10, -60), moved
    // (40, -30). outer doubles that and adds (100, 50), giving (180, -10).
    const Point corner = quad->toStage({0, 0}); // turned a quarter clockwise about the middle
    EXPECT_NEAR(corner.x, 180, 1e-4);
    EXPECT_NEAR(corner.y, -10, 1e-4);
    const Point back = quad->fromStage(corner);
    EXPECT_NEAR(back.x, 0, 1e-4);
    EXPECT_NEAR(back.y, 0, 1e-4);
    // 40 by 20 is scaled to 120 by 20, turned to 20 by 120 and doubled by outer to 40 by 240. In
    // outer's own units the height stays 120 and the top is 30 - 60 = -30.
    const Rect around = quad->areaIn(stage);
    EXPECT_NEAR(around.width, 40, 1e-4);
    EXPECT_NEAR(around.height, 240, 1e-4);
    const Rect inOuter = quad->areaIn(*outer);
    EXPECT_NEAR(inOuter.y, -30, 1e-4);
    EXPECT_NEAR(inOuter.height, 120, 1e-4);
}

TEST_F(TouchTest, StaysWithTheObjectWhereItBegan)
{
    stage.touch(Touch::BEGAN, {10, 10});
    stage.touch(Touch::MOVED, {900, 600});
    stage.touch(Touch::ENDED, {900, 600});
    EXPECT_EQ(seen, "over0 group0 over1 group1 over2 group2 ");
}

TEST_F(TouchTest, TheMouseHoversOverTheTopmostObject)
{
    stage.touch(Touch::HOVER, {10, 10});
    stage.touch(Touch::HOVER, {70, 70});
    EXPECT_EQ(seen, "over3 group3 over4 under3 group3 ");
}

TEST_F(TouchTest, EndsAsCancelledWhereItWasForTheOthersOnceOneTakesIt)
{
    Point last;
    stage.touch(Touch::BEGAN, {10, 10}, 1);
    stage.touch(Touch::MOVED, {900, 600}, 1);
    // Added after the move, so only the cancelled end can set last; it must carry the touch's last
    // known place. Later events go to group alone.
    over->touched.add(over, [&](const Touch& t) { last = t.position; });
    stage.takeTouch(1, group);
    EXPECT_EQ(last, (Point{900, 600}));
    stage.touch(Touch::MOVED, {901, 600}, 1);
    stage.touch(Touch::ENDED, {901, 600}, 1);
    EXPECT_EQ(seen, "over0 group0 over1 group1 over2! group1 group2 ");
}

TEST_F(TouchTest, DoesNotPressWhatHasBeenHidden)
{
    const std::pair<DisplayObject*, const char*> CASES[] = {{over, "over0 group0 over2! group2 "}, {group, "over0 group0 over2! group2! "}};
    for (const auto& [hidden, expected] : CASES) {
        seen.clear();
        stage.touch(Touch::BEGAN, {10, 10});
        // The end is cancelled for a receiver that is hidden itself or through a parent. Hiding
        // over thus leaves group a proper end, hiding group cancels both.
        hidden->setVisible(false);
        stage.touch(Touch::ENDED, {10, 10});
        hidden->setVisible(true);
        EXPECT_EQ(seen, expected);
    }
}

TEST_F(TouchTest, WhoseEndGetsLostLeavesTheNextOneAlone)
{
    stage.touch(Touch::BEGAN, {10, 10});
    // The same finger begins anew without an end. The new touch replaces the old, and over hears
    // nothing more, not even a cancellation.
    stage.touch(Touch::BEGAN, {70, 70});
    stage.touch(Touch::ENDED, {70, 70});
    EXPECT_EQ(seen, "over0 group0 under0 group0 under2 group2 ");
}

TEST_F(TouchTest, PassesThroughWhatIsNotTouchable)
{
    over->setTouchable(false);
    stage.touch(Touch::BEGAN, {10, 10});
    EXPECT_EQ(seen, "under0 group0 ");
}

TEST_F(TouchTest, AGroupCanReceiveItInPlaceOfItsChildren)
{
    group->setTouchedAsOne(true);
    record("stage", &stage);
    stage.touch(Touch::BEGAN, {10, 10}, 1);
    stage.touch(Touch::BEGAN, {500, 500}, 2);
    stage.touch(Touch::ENDED, {10, 10}, 2);
    EXPECT_EQ(seen, "group0 stage0 stage0 stage2 ");
}

// A panel comes up under the finger, closes again, or has the tutorial's overlay above it.
TEST_F(StageTest, ATapBelongsToWhatThePlayerCouldSee)
{
    std::string heard;
    TapFilter::isPanel = [](const DisplayObject& o) { return o.name() == "list" || o.name() == "question"; };
    TapFilter::leadsBack = [](const DisplayObject& o) { return o.name() == "back"; };
    // Adds a full layer above the earlier ones. The name is logged for BEGAN alone, so a whole tap
    // on list reads "list012".
    const auto add = [&](const char* name) {
        Node* node = stage.make<Node>(name);
        node->make<Quad>(1280.f, 720.f);
        node->touched.add(node, [&heard, name](const Touch& t) { heard += text(t.phase == Touch::BEGAN ? name : "", int(t.phase)); });
        return node;
    };
    Node *const list = add("list"), *const question = add("question"), *const overlay = add("overlay");
    Quad* const back = question->make<Quad>(100.f, 720.f);
    back->setName("back");
    back->move(500, 0);
    constexpr const char *LIST = "list012", *QUESTION = "question012", *OVERLAY = "overlay012", *NOBODY = "";
    struct Case {
        Node* top;
        double shown; // for how many seconds before the tap
        float x;
        const char* heard;
        double frame = 0.05;
    };
    // One tap is the last tap for the next case, so the order counts. Dropped taps count too: the
    // fourth case is 40 from the tap heard at 100 but 20 from the dropped one at 120, and is
    // dropped as well. overlay is no panel, so question needs no new wait after it. The taps at
    // 550 land on back while question is up, which is why question reacts after 0.1 s there.
    for (const Case& c : std::initializer_list<Case>{{list, 1, 100, LIST},
                                                     {list, 0.1, 100, LIST},
                                                     {question, 0.1, 120, NOBODY},
                                                     {question, 0.2, 140, NOBODY},
                                                     {question, 0.25, 140, QUESTION}, // the taps before have not made it wait longer
                                                     {overlay, 0.1, 140, OVERLAY},
                                                     {question, 0.1, 140, QUESTION},
                                                     {list, 0.3, 140, NOBODY},
                                                     {list, 0, 180, LIST},              // more than 30 points from the last tap
                                                     {question, 0, 180, NOBODY, 0},     // made while the client stood still
                                                     {question, 0.9, 180, NOBODY, 0.9}, // drawn only after a standstill of 0.9 s
                                                     {list, 0.1, 550, LIST},
                                                     {question, 0.1, 550, QUESTION}, // the way back
                                                     {list, 0.1, 550, NOBODY}}) {
        question->setVisible(c.top == question);
        overlay->setVisible(c.top == overlay);
        // The margin keeps a rounding remainder from costing another frame. A case with a frame of
        // 0 must have shown at 0 too, or this would never end.
        for (double left = c.shown; left > 0.001; left -= c.frame) loop.turn(c.frame);
        if (!c.frame) TapFilter::when = 1;
        EXPECT_EQ(dropsTap(stage, {c.x, 100}), c.heard == NOBODY) << &c;
        stage.touch(Touch::BEGAN, {c.x, 100});
        stage.touch(Touch::MOVED, {c.x, 100}); // after a dropped BEGAN this must not count as hovering
        stage.touch(Touch::ENDED, {c.x, 100});
        TapFilter::when.reset();
        EXPECT_EQ(std::exchange(heard, {}), c.heard);
    }
    loop.turn(11); // long after the last tap
    question->setVisible(true);
    EXPECT_FALSE(dropsTap(stage, {140, 100}));
    stage.touch(Touch::BEGAN, {140, 100});
    question->setVisible(false);
    stage.touch(Touch::BEGAN, {140, 100}, 1); // the clock stands still between these two taps, as in a test or a script: both count
    EXPECT_EQ(heard, "question0list0");

    loop.turn(11);
    heard.clear();
    question->setVisible(true);
    // question now starts at x = 640 with list showing beside it. The tap at 100 comes 0.1 s after
    // the one at 700 but 600 away from it, so it counts.
    question->move(640, 0);
    for (const float x : {700.f, 100.f, 100.f}) { // the two stand side by side
        loop.turn(0.1);
        for (const Touch::Phase phase : {Touch::BEGAN, Touch::ENDED}) stage.touch(phase, {x, 100});
    }
    EXPECT_EQ(heard, "question02list02list02");

    loop.turn(11);
    question->move(0, 0);
    question->setVisible(false);
    // The place where the finger was lifted counts as the last tap: afterwards a tap at x = 300 is
    // dropped, while those 200 to the left or 80 further down are not. After 2 s it is still
    // remembered, unlike after 11 s.
    for (const auto& [phase, x] : {std::pair{Touch::BEGAN, 100.f}, {Touch::MOVED, 300.f}, {Touch::ENDED, 300.f}})
        stage.touch(phase, {x, 100});
    for (int i = 0; i < 10; ++i) loop.turn(0.2);
    question->setVisible(true); // 2 s after the drag, for a moment so far
    loop.turn(0.05);
    EXPECT_TRUE(dropsTap(stage, {300, 100}));
    EXPECT_FALSE(dropsTap(stage, {100, 100}));
    EXPECT_FALSE(dropsTap(stage, {300, 180}));
    for (int i = 0; i < 3; ++i) { // slow frames, while a tip comes and goes
        overlay->setVisible(i == 1);
        loop.turn(0.2);
    }
    EXPECT_FALSE(dropsTap(stage, {300, 100}));

    question->setVisible(false);
    heard.clear();
    // The first tap reaches list. The nine others follow 0.1 s apart and are dropped, the last
    // with question up for 0.9 s.
    for (int i = 0; i < 10; ++i) { // whoever hammers on the list presses nothing on the question, however long it shows
        for (const Touch::Phase phase : {Touch::BEGAN, Touch::ENDED}) stage.touch(phase, {300, 100});
        question->setVisible(true);
        loop.turn(0.1);
    }
    EXPECT_EQ(heard, "list02");
    loop.turn(0.15);
    EXPECT_FALSE(dropsTap(stage, {300, 100}));

    overlay->setVisible(true);
    stage.touch(Touch::BEGAN, {700, 100});
    stage.touch(Touch::ENDED, {700, 100});
    overlay->setVisible(false); // by that tap
    loop.turn(0.05);
    EXPECT_TRUE(dropsTap(stage, {700, 100}));
    TapFilter::isPanel = TapFilter::leadsBack = nullptr;
}

TEST_F(StageTest, AQuickTapIsNotMeantForWhatTheLastOneHasChanged)
{
    TapFilter::isPanel = [](const DisplayObject& o) { return o.name() == "panel"; };
    stage.make<Node>("panel")->make<Quad>(1280.f, 720.f);
    const auto wait = [&](double seconds) {
        for (; seconds > 0.001; seconds -= 0.05) loop.turn(0.05);
    };
    struct Case {
        double held, pause; // seconds
        bool drops;
    };
    // Two spans decide. Since the last tap began, 0.45 s is too short and 0.5 s enough, be it 0 +
    // 0.5 or 0.15 + 0.35. After a press of 1 s the pause since its end matters: 0.2 s is too
    // short, 0.3 s enough.
    for (const Case& c :
         std::initializer_list<Case>{{0, 0.45, true}, {0, 0.5, false}, {0.15, 0.35, false}, {1, 0.2, true}, {1, 0.3, false}}) {
        wait(11);
        stage.touch(Touch::BEGAN, {50, 50});
        wait(c.held);
        stage.touch(Touch::ENDED, {50, 50});
        // The same panel stays up, so nothing on the stage shows that the last tap changed
        // anything; this call reports it.
        dropQuickTaps();
        wait(c.pause);
        EXPECT_EQ(dropsTap(stage, {50, 50}), c.drops) << c.held << " " << c.pause;
        EXPECT_FALSE(dropsTap(stage, {50, 150})) << "another button";
    }
    TapFilter::isPanel = nullptr;
}

// Something comes up while a finger rests on a button.
TEST_F(StageTest, ATouchEndsAsCancelledWhereAPanelCoversItsControl)
{
    TapFilter::isPanel = [](const DisplayObject& o) { return o.name() == "list" || o.name() == "question"; };
    struct Case {
        const char* begins;
        const char* comes;
        Rect area;
        bool cancelled;
        Point lifted = {50, 50};
    };
    // Cancelling takes a panel that comes up over the control of another panel. The second
    // question starts at x = 200, beside the button, and the finger may even be lifted on it; tip
    // and sky are no panels.
    for (const Case& c : std::initializer_list<Case>{{"list", "question", {0, 0, 1280, 720}, true},
                                                     {"list", "question", {200, 0, 500, 500}, false, {300, 50}}, // beside the control
                                                     {"list", "tip", {0, 0, 1280, 720}, false},
                                                     {"list", nullptr, {}, false},
                                                     {"sky", "question", {0, 0, 1280, 720}, false}}) {
        stage.removeAll();
        loop.turn(11); // long after the last tap
        Node* const under = stage.make<Node>(c.begins);
        Quad* const button = under->make<Quad>(100.f, 100.f);
        std::string heard;
        button->touched.add(button, [&](const Touch& t) { heard += text(t.phase == Touch::ENDED ? "end" : "", t.cancelled ? "!" : ""); });
        stage.touch(Touch::BEGAN, {50, 50});
        if (c.comes) stage.make<Node>(c.comes)->make<Quad>(c.area.width, c.area.height)->move(c.area.x, c.area.y);
        loop.turn(0.02);
        EXPECT_EQ(heard, c.cancelled ? "end!" : "");
        stage.touch(Touch::MOVED, c.lifted);
        loop.turn(0.02);
        EXPECT_EQ(heard, c.cancelled ? "end!" : "") << "a drag may leave its panel";
        // Covers everything but is no panel, so a living touch still ends properly, and a
        // cancelled one gets no second end.
        stage.make<Node>("overlay")->make<Quad>(1280.f, 720.f);
        loop.turn(0.02);
        stage.touch(Touch::MOVED, c.lifted);
        stage.touch(Touch::ENDED, c.lifted);
        EXPECT_EQ(heard, c.cancelled ? "end!" : "end") << c.begins << " under " << (c.comes ? c.comes : "nothing");
    }
    TapFilter::isPanel = nullptr;
}

TEST_F(StageTest, APointerThatLeavesAChildForElsewhereLeavesItsParentsToo)
{
    Node* button = stage.make<Node>("button");
    Quad* face = button->make<Quad>(100, 100);
    Quad* dot = button->make<Quad>(20, 20);
    std::string seen;
    button->touched.add(button, [&](const Touch& t) { seen += t.phase == Touch::LEFT ? "left " : "over "; });
    stage.touch(Touch::HOVER, {10, 10});
    stage.touch(Touch::HOVER, {50, 50}); // from the dot to the face: still the button
    EXPECT_EQ(seen, "over over ");
    stage.touch(Touch::HOVER, {10, 10});
    // With both children gone, button must still hear that the pointer, last seen over dot, has
    // left it.
    button->remove(dot);
    button->remove(face);
    stage.touch(Touch::HOVER, {500, 500});
    EXPECT_EQ(seen, "over over over left ");
}

TEST_F(StageTest, AParentHearsTheEndOfATouchWhoseTargetIsGone)
{
    Node* list = stage.make<Node>("list");
    Quad* cell = list->make<Quad>(100, 100);
    std::vector<int> phases;
    list->touched.add(list, [&](const Touch& t) {
        phases.push_back(t.phase);
        EXPECT_TRUE(t.target);
        // The target goes in the middle of its touch; list must still receive the end, with
        // t.target not empty.
        if (t.phase == Touch::BEGAN) list->remove(cell);
    });
    stage.touch(Touch::BEGAN, {10, 10});
    loop.turn(0);
    stage.touch(Touch::ENDED, {10, 10});
    EXPECT_EQ(phases, (std::vector<int>{Touch::BEGAN, Touch::ENDED}));
}

TEST_F(StageTest, ClipsHideTouchesToo)
{
    Node* box = stage.make<Node>("box");
    box->setSize(200, 300); // changes nothing while it is empty
    Quad* quad = box->make<Quad>(100, 100);
    quad->move(0, 300);
    // Moves the children but not the clip: quad's y of 300 becomes 0, where the clip begins. The
    // clip's right and bottom edges are outside it.
    box->setShift({0, -300}); // as in a scrolled list
    box->setClip(Rect{0, 0, 50, 100});
    EXPECT_EQ(stage.hit({0, 0}), quad);
    EXPECT_EQ(stage.hit({49, 99}), quad);
    EXPECT_EQ(stage.hit({50, 99}), nullptr);
    EXPECT_EQ(stage.hit({49, 100}), nullptr);
    EXPECT_EQ((Point{box->width(), box->height()}), (Point{50, 100}));
    quad->setScale(0);
    EXPECT_EQ(stage.hit({0, 0}), nullptr) << "nothing of it can be seen";
    quad->setScale(1);

    box->setClip({});
    box->make<Quad>(900, 900)->setVisible(false);
    box->make<Quad>(0, 0)->move(900, 900);
    // Scales the box by its visible content: neither the hidden quad nor the empty one counts, so
    // 100 by 100 is stretched by 2 and 3.
    box->setSize(200, 300); // of what can be seen
    EXPECT_EQ(quad->areaIn(stage), (Rect{0, 0, 200, 300}));
}
