#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// The player buys diamonds.
class RechargeSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_RECHARGE = engine::codesOf("RechargeSignal") }; // payload: the id of the offer, a row of StcRechargeModel
};

}
