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
    // The view has its mediator already: a STAYS one, or one built when the view joined the stage during follow().
    if (old != _attached.end() && old->second.view) return;
    std::erase_if(_attached, [](const auto& a) { return !a.second.view; }); // STAYS mediators whose view has ended
    Attached attached = pair->second.make(object);
    _attached[&object] = {&object, std::move(attached)};
    if (!object.stage()) left(object); // the mediator has closed it at once
}

void Wiring::left(DisplayObject& object)
{
    const auto it = _attached.find(&object);
    if (it == _attached.end()) return;
    // No pair: the entry is left over from an ended view with a STAYS mediator, at whose address this object now stands.
    const auto pair = _pairs.find(typeid(object));
    if (pair == _pairs.end() || pair->second.stay == STAYS) return;
    Attached attached = std::move(it->second.attached);
    _attached.erase(it);
    Loop::current().guard("mediator", attached.destroy);
    attached.mediator->endCallbacks();
    Loop::discard(std::move(attached.mediator)); // it may be in the middle of a call that closed its view
}

}
