// Controls that add, move, close and end each other out of their own hooks and signals, as the input says. Needs no seeds.
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/controls/List.h"
#include "engine/controls/MessageBox.h"
#include "engine/controls/ScreenNavigator.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TabBar.h"
#include "engine/text/TextInput.h"
#include "engine/wiring/Wiring.h"

using namespace engine;

namespace
{

// What is left of the input. upTo takes bytes from its front, so the same input leads to the same
// course of events.
std::span<const uint8_t> input;
Stage* stage;
// Weak, as an action may destroy the objects; act must look whether the chosen one still lives.
std::vector<Weak<DisplayObject>> objects;
// How many calls of act are running inside each other.
int depth = 0;

unsigned upTo(unsigned count) // a number from 0 to count - 1, from the input
{
    // Once the input is used up the choice is 0, so that calls still in progress can come to their
    // end.
    if (input.empty()) return 0;
    const unsigned chosen = input.front() % count;
    input = input.subspan(1);
    return chosen;
}

void act();

// Acts while it enters or leaves the stage, so the tree changes in the middle of another change.
struct Screen : Box {
    void addToStage() override { act(); }
    void removeFromStage() override { act(); }
};
struct ScreenMediator : Mediator<Screen> {
    void initialize() override
    {
        Loop::current().frame.add(this, [this](double) { view->setX(view->x() + 1); }); // crashes if a mediator outlives its view
        act();
    }
    void destroy() override { act(); }
};

// Makes a control with a size from the input and registers it for act. The size is set before the
// listener is added, so this first change does not act.
template<class C, class... Args>
std::unique_ptr<C> control(Args&&... args)
{
    auto made = std::make_unique<C>(std::forward<Args>(args)...);
    made->setSize(float(upTo(200)), float(upTo(200)));
    made->resized.add(made.get(), [](Control&) { act(); });
    objects.push_back(made.get());
    return made;
}

std::unique_ptr<DisplayObject> anything()
{
    // The signal comes as a pointer to a member, so one lambda serves controls of different types.
    // The control itself is the listener's key.
    const auto heard = [](auto made, auto signal) {
        (made.get()->*signal).add(made.get(), [](auto&&...) { act(); });
        return made;
    };
    switch (upTo(8)) {
    case 0: return heard(control<Button>("a"), &Button::triggered);
    case 1: return heard(control<TextInput>(), &TextInput::focusChanged);
    case 2: return heard(control<Slider>(), &Slider::valueChanged);
    case 3: return heard(control<Check>("a"), &Check::selectionChanged);
    case 4: return heard(control<ScrollContainer>(), &ScrollContainer::scrolled);
    case 5: {
        auto list = heard(control<List>(), &List::selectionChanged);
        // The listener is already there: if this changes the selection, act runs while the list
        // has no parent yet.
        list->setItems(std::vector<Record>(upTo(40), Record::map({{"text", "a"}})));
        return list;
    }
    case 6: {
        auto navigator = heard(control<ScreenNavigator>(), &ScreenNavigator::changed);
        for (const char* id : {"0", "1", "2"}) navigator->addScreen(id, std::make_unique<Screen>());
        return navigator;
    }
    default: return control<Screen>();
    }
}

// Takes an object and an action from the input. The action may set off hooks and signals that call
// act again, up to six calls deep.
void act()
{
    if (depth > 5 || input.empty() || objects.empty()) return;
    // The destructor counts down on each way out, also when case 9 throws.
    const struct Deeper {
        Deeper() { ++depth; }
        ~Deeper() { --depth; }
    } deeper;
    DisplayObject* const o = objects[upTo(unsigned(objects.size()))].get();
    auto* const box = dynamic_cast<Container*>(o);
    auto* const navigator = dynamic_cast<ScreenNavigator*>(o);
    if (!o) return;
    switch (upTo(12)) {
    case 0:
    case 1:
    case 2: return void((box ? box : stage)->add(anything(), upTo(4)));
    case 3: return o->removeFromParent();
    case 4: {
        if (!o->parent()) return;
        // Whoever calls take owns the object, so it lives on between its old parent and the stage.
        std::unique_ptr<DisplayObject> taken = o->parent()->take(o);
        if (taken) stage->add(std::move(taken), upTo(4));
        return;
    }
    case 5: return stage->setFocus(o);
    case 6: return o->setVisible(upTo(2));
    case 7: return void(tween(*o, .05).to(X, upTo(200)).done(o, act));
    case 8: return void(o->after(Milliseconds(upTo(50)), act));
    case 9: throw std::runtime_error("no way");
    case 10:
        if (auto* button = dynamic_cast<Button*>(o)) button->setSkin(Button::State(upTo(5)), anything());
        if (navigator) navigator->clear();
        return;
    case 11:
        if (navigator) navigator->show(text(upTo(3)), ScreenNavigator::Transition(upTo(3)));
        return;
    }
}

}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const auto quiet = Log::replaceSink([](auto&&...) {});
    input = {data, size};
    objects.clear();
    // These are destroyed in reverse order: the wiring first, then the stage, the injector and the
    // loop.
    Loop loop;
    Injector injector;
    Stage shown;
    stage = &shown;
    Wiring wiring(injector);
    wiring.mediator<Screen, ScreenMediator>();
    wiring.follow(shown);
    loop.guard("start", [] { stage->add(control<Screen>()); });
    // The touch takes up to three bytes a round, so the input runs out even if act returns at
    // once.
    while (!input.empty()) {
        loop.guard("act", act);
        loop.guard("touch", [] { stage->touch(Touch::Phase(upTo(5)), {float(upTo(200)), float(upTo(200))}); });
        loop.guard("layout", [] { stage->layOut(); });
        loop.turn(0.016);
    }
    // The input is empty by now, so hooks that run here call act without effect.
    shown.removeAll();
    return 0;
}
