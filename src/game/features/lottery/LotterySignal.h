#pragma once
#include "engine/base/CodedSignal.h"

namespace game::lottery
{

// How a draw is going, from a lottery's model to its screen.
class LotterySignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_BUY_LUCKY_CANCEL = engine::codesOf("LotterySignal"),
        TYPE_BUY_LUCKY_START,
        TYPE_BUY_LUCKY_FAILED,
        TYPE_BUY_LUCKY_SUCCESS,
        TYPE_BUY_DEEP_SEA_CANCEL,
        TYPE_BUY_DEEP_SEA_START,
        TYPE_BUY_DEEP_SEA_FAILED,
        TYPE_BUY_DEEP_SEA_SUCCESS,
        TYPE_BUY_BIG_ADVENTURE_CANCEL,
        TYPE_BUY_BIG_ADVENTURE_START,
        TYPE_BUY_BIG_ADVENTURE_FAILED,
        TYPE_BUY_BIG_ADVENTURE_SUCCESS, // with the list of dice
        TYPE_BIG_ADVENTURE_INIT,        // the server has sent the player's progress
    };
};

}
