#pragma once
#include "engine/base/CodedSignal.h"

namespace game::player
{

// What concerns the player, and what the player's MoneyVO and EmpiricalValueVO announce, with that object as the payload.
class PlayerSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_PLAYER_DATA_INITED = engine::codesOf("PlayerSignal"), // the game can be shown; no payload
        TYPE_PROFESSION_CHANGE,                                    // payload: the profession now in use
        TYPE_PROFESSION_DATA,                                      // a profession's record has arrived, perhaps as a new object; no payload
        TYPE_EQUIPMENT_CHANGE,                                     // payload: the slot, which holds another item now, or none
    };
};

}
