#pragma once
#include "engine/base/CodedSignal.h"

namespace game::player
{

// What concerns the player. It also carries the codes of the player's money and of the player's levels, with those records.
class PlayerSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_PLAYER_DATA_INITED = engine::codesOf("PlayerSignal"), // none: the game may show
        TYPE_PROFESSION_CHANGE,                                    // the profession now in use
        TYPE_PROFESSION_DATA,                                      // none: the record of a profession has come, perhaps a new one
        TYPE_EQUIPMENT_CHANGE,                                     // the slot: it wears another item, or none
    };
};

}
