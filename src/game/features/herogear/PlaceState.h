#pragma once
#include "game/mirror/heroes/HeroVO.h"

namespace game::herogear
{

// The state of one of a hero's four equipment slots. MISSING: the bag neither holds the piece nor has the materials for it.
enum class PlaceState { WORN, CAN_WEAR, MISSING, CAN_COMPOSE };

inline PlaceState stateOf(const heroes::HeroEquipmentVO& place)
{
    using enum PlaceState;
    return place.id ? WORN : place.canWear() ? CAN_WEAR : place.canSendCompose() ? CAN_COMPOSE : MISSING;
}

inline bool anyPlace(const heroes::HeroVO& hero, PlaceState state)
{
    return std::ranges::count(hero.equipment, state, stateOf) > 0;
}

inline bool allWorn(const heroes::HeroVO& hero)
{
    return std::ranges::all_of(hero.equipment, &heroes::HeroEquipmentVO::id);
}

}
