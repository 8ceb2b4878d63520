/*
 * Stores a flag's state and tells its followers about changes.
 */
#include "game/mirror/state/Flag.h"

namespace game
{

void Flag::operator=(bool on)
{
    // The new state is stored before the dispatch, so followers can read it; setting the same
    // state is silent.
    if (std::exchange(_on, on) != on) _changed.dispatch(on);
}

void Flag::follow(const engine::Listener* owner, std::function<void(bool)> call) const
{
    _changed.add(owner, call);
    call(_on);
}

AnyFlag::AnyFlag(std::initializer_list<const Flag*> parts) : _parts(parts)
{
    // follow() calls at once, so the combined state is right from construction on.
    for (const Flag* part : parts)
        part->follow(this, [this](bool on) { Flag::operator=(on || std::ranges::any_of(_parts, &Flag::operator())); });
}

}
