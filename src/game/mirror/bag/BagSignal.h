#pragma once
#include "engine/base/CodedSignal.h"

namespace game::bag
{

// What comes into the bag and leaves it. The notices of its two indexes (VOSignal codes) come here as well. The payload is the cell.
class BagSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_ADD_NEW_ITEM = engine::codesOf("BagSignal"),
        TYPE_REMOVE_ITEM, // also once at a logout: count anew
        TYPE_INIT_BAG,    // all items have come anew, without a word of each; no payload
    };
};

}
