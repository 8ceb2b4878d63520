#pragma once
#include "engine/base/CodedSignal.h"

namespace game::gifts
{

// The server has sent the state of gifts.
class GiftSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_GIFT_STAT_CHANGE = engine::codesOf("GiftSignal"), // payload: the GiftVO that has changed
        TYPE_GIFT_INIT,                                        // the states of all gifts have come; no payload
    };
};

}
