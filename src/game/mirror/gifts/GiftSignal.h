#pragma once
#include "engine/base/CodedSignal.h"

namespace game::gifts
{

// The server has told of one gift, outside the list of all.
class GiftSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_GIFT_STAT_CHANGE = engine::codesOf("GiftSignal") }; // the GiftVO
};

}
