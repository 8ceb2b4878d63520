#pragma once
#include "engine/base/CodedSignal.h"

namespace game::bag
{

// What comes into the bag and leaves it. Also carries the VOSignal codes of BagPlayerItems and BagRuneItems. The payload is the cell.
class BagSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_ADD_NEW_ITEM = engine::codesOf("BagSignal"),
        TYPE_REMOVE_ITEM, // at a logout it comes only once, with any cell or null
        TYPE_INIT_BAG,    // the whole bag has come, without a TYPE_ADD_NEW_ITEM for each item; no payload
    };
};

}
