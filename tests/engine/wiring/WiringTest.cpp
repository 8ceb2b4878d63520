/*
 * Checks when mediators are made and ended as their views come and go, and that a signal runs its
 * command. Views, mediators and commands append words to one shared string, so a single comparison
 * covers both what happened and in which order. Mediators are registered first, then the wiring
 * follows the stage, and from there adding and removing views drives everything. Turning the loop
 * lets removed views end.
 */
#include "engine/wiring/Wiring.h"

#include "engine/base/CodedSignal.h"
#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

// Grows throughout a test and is emptied by the constructor of Context, so a test makes its
// context before anything it wants to read here.
std::string story;

struct View : Container {
    Signal<> ready;
    void initialize() override { story += "built "; }
    // Speaks at the moment of arrival. A mediator hears this only if it was initialized before,
    // which is what "mediator heard" in the stories proves.
    void addToStage() override { ready.dispatch(); }
    void removeFromStage() override { story += "left "; }
};
struct ViewMediator : Mediator<View> {
    void initialize() override
    {
        story += "mediator ";
        view->ready.add(this, [] { story += "heard "; });
    }
    void destroy() override { story += "destroyed "; }
};
struct Slot : View {
};
struct SlotMediator : Mediator<Slot> {
    void initialize() override { story += "slot "; }
    // Tells when the object itself goes, which for a mediator that stays is later than the
    // departure of its view.
    ~SlotMediator() override { story += "~slot "; }
};

struct AskSignal : CommandSignal {
};
struct AskCommand {
    Inject<AskSignal> ask;
    void execute()
    {
        story += ask->obj.text() + " ";
        // The inner dispatch has type 2 and starts no further one, so the nesting ends there.
        if (ask->type == 1) ask->doSignal(2, "inner");
    }
};

struct Context {
    Loop loop;
    Injector injector;
    Stage stage;
    // Declared last and so destroyed first, while the injector and the stage still exist.
    Wiring wiring{injector};
    Context() { story.clear(); }
};

}

TEST(Wiring, AMediatorLivesWhileItsViewIsOnTheStage)
{
    Context c;
    c.wiring.mediator<View, ViewMediator>();
    EXPECT_THROW((c.wiring.mediator<View, ViewMediator>()), std::logic_error); // or only one of the two would work
    auto* box = c.stage.make<Container>();
    auto* early = box->make<View>();
    EXPECT_EQ(story, "built ");
    // The view was on the stage already, so it gets its mediator now. Its signal had gone out
    // before, hence no "heard".
    c.wiring.follow(c.stage);
    EXPECT_EQ(story, "built mediator ");

    story.clear();
    auto view = box->take(early);
    EXPECT_EQ(story, "destroyed left ");
    c.stage.add(std::move(view));
    EXPECT_EQ(story, "destroyed left mediator heard ");

    story.clear();
    early->ready.add(early, [early] { early->removeFromParent(); }); // closes itself in the middle of a dispatch
    // The mediator's listener was added first and still speaks. The second one then ends the
    // mediator while the signal that both listen to is being dispatched.
    early->ready.dispatch();
    EXPECT_EQ(story, "heard destroyed left ");
}

TEST(Wiring, AMediatorHearsItsViewFromTheFirstWordOn)
{
    struct Speaker : Container {
        BaseSignal signal;
        void addToStage() override { signal.dispatch(7); }
    };
    struct SpeakerMediator : Mediator<Speaker> {
        void initialize() override { story += "mediator "; }
        void onView(int code, const Payload&) override { story += text(code, " "); }
    };
    Context c;
    c.wiring.mediator<Speaker, SpeakerMediator>();
    c.wiring.follow(c.stage);
    c.stage.make<Speaker>();
    EXPECT_EQ(story, "mediator 7 ");
}

TEST(Wiring, AMediatorThatStaysEndsWithItsView)
{
    Context c;
    c.wiring.mediator<Slot, SlotMediator>(Wiring::STAYS);
    c.wiring.mediator<View, ViewMediator>();
    c.wiring.follow(c.stage);
    auto* slot = c.stage.make<Slot>();
    auto held = c.stage.take(slot);
    c.stage.add(std::move(held));
    EXPECT_EQ(story, "built slot left ");
    slot->removeFromParent();
    c.loop.turn(0);
    c.stage.make<View>();
    // The kept mediator outlives the loop's turn in which its view ended. It goes when the next
    // view arrives, so "~slot" stands between "built" and "mediator".
    EXPECT_EQ(story, "built slot left left built ~slot mediator heard ");
}

TEST(Wiring, WhatStandsWhereAViewHasEndedIsAnotherObject)
{
    // Each object made here gets the same address. A kept mediator that was looked up by address
    // alone would be taken for that of the new object, even one of another type.
    alignas(Slot) static std::byte place[sizeof(Slot)];
    struct Here : Slot {
        static void* operator new(size_t) { return place; }
        static void operator delete(void*) {}
    };
    struct Plain : Container {
        static void* operator new(size_t) { return place; }
        static void operator delete(void*) {}
    };
    struct HereMediator : Mediator<Here> {
        void initialize() override { story += "mediator "; }
    };
    Context c;
    CapturedLog log;
    c.wiring.mediator<Here, HereMediator>(Wiring::STAYS);
    c.wiring.follow(c.stage);
    c.stage.make<Here>()->removeFromParent();
    // The old object has to end before the next is built in the same place.
    c.loop.turn(0);
    c.stage.make<Plain>()->removeFromParent();
    c.loop.turn(0);
    c.stage.make<Here>()->removeFromParent();
    EXPECT_EQ(log.lines(), "");
    EXPECT_EQ(story, "built mediator left built mediator left ");
}

TEST(Wiring, AMediatorMayCloseItsViewAtOnce)
{
    struct Panel : View {
    };
    struct PanelMediator : Mediator<Panel> {
        Inject<AskSignal> ask;
        void initialize() override
        {
            ask->add(this, [] { story += "asked "; });
            // Runs inside the mediator's own initialize, so the view leaves before the mediator is
            // destroyed, the reverse of the usual order.
            view->removeFromParent();
        }
        void destroy() override { story += "destroyed "; }
    };
    Context c;
    c.injector.single<AskSignal>();
    c.wiring.mediator<Panel, PanelMediator>();
    c.wiring.follow(c.stage);
    c.stage.make<Panel>();
    // The first round dispatches while the removed view still waits for the loop, the second after
    // the loop has turned.
    for (int times = 0; times < 2; ++times) {
        c.injector.get<AskSignal>().dispatch(); // no longer reaches the mediator, whose view has left
        EXPECT_EQ(story, "built left destroyed ");
        c.loop.turn(0);
    }
}

TEST(Wiring, AViewLeavesWhateverFailsThen)
{
    struct Faulty : Container {
        void removeFromStage() override { throw std::runtime_error("no way"); }
    };
    struct FaultyMediator : Mediator<Faulty> {
        void destroy() override { throw std::runtime_error("no end"); }
    };
    Context c;
    CapturedLog log;
    c.wiring.mediator<Faulty, FaultyMediator>();
    c.wiring.follow(c.stage);
    c.stage.make<Faulty>()->removeFromParent();
    EXPECT_EQ(c.stage.count(), 0u);
    // Both exceptions are caught and logged, the mediator's first, and neither keeps the view on
    // the stage.
    EXPECT_EQ(log.lines(), "mediator: no end\nleaving the stage: no way\n");
}

TEST(Wiring, EachDispatchRunsACommandToItsEnd)
{
    Context c;
    c.wiring.command<AskSignal, AskCommand>();
    c.injector.get<AskSignal>().doSignal(1, "outer");
    EXPECT_EQ(story, "outer inner ");
}
