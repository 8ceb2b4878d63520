#pragma once
#include "engine/base/CodedSignal.h"

namespace game::gifts
{

// What the server has told.
class GiftSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_GIFT_STAT_CHANGE = engine::codesOf("GiftSignal"), // of one gift: the GiftVO
        TYPE_GIFT_INIT,                                        // of all
    };
};

}
