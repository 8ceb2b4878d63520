#include "engine/wiring/Wiring.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"

namespace engine
{

Wiring::~Wiring() = default;

void Wiring::pair(std::type_index view, std::function<Attached(DisplayObject&)> make, Stay stay)
{
    if (!_pairs.emplace(view, Pair{std::move(make), stay}).second) throw std::logic_error(text("view has two mediators: ", view.name()));
}

void Wiring::follow(Stage& stage)
{
    stage.joined.add(this, &Wiring::joined);
    stage.left.add(this, &Wiring::left);
    attachBelow(stage);
}

void Wiring::attachBelow(DisplayObject& object)
{
    joined(object);
    if (auto* container = dynamic_cast<Container*>(&object))
        for (size_t i = 0; i < container->count(); ++i) attachBelow(*container->child(i));
}

void Wiring::joined(DisplayObject& object)
{
    const auto pair = _pairs.find(typeid(object));
    if (pair == _pairs.end()) return;
    const auto old = _attached.find(&object);
    if (old != _attached.end() && old->second.view) return;                 // it stayed, or joined while the stage was first walked
    std::erase_if(_attached, [](const auto& a) { return !a.second.view; }); // mediators that stayed until their view ended
    Attached attached = pair->second.make(object);
    _attached[&object] = {&object, std::move(attached)};
    if (!object.stage()) left(object); // the mediator has closed it at once
}

void Wiring::left(DisplayObject& object)
{
    const auto it = _attached.find(&object);
    if (it == _attached.end()) return;
    const auto pair = _pairs.find(typeid(object)); // none where another object has taken the place of an ended view
    if (pair == _pairs.end() || pair->second.stay == STAYS) return;
    Attached attached = std::move(it->second.attached);
    _attached.erase(it);
    Loop::current().guard("mediator", attached.destroy);
    attached.mediator->endCallbacks();
    Loop::discard(std::move(attached.mediator)); // it may be in the middle of a call that closed its view
}

}
