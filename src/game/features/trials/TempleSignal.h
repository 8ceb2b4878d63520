#pragma once
#include "engine/base/CodedSignal.h"

namespace game::trials
{

// What the screens of the temple of faith are told.
class TempleSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_CAN_NOT_CROSS = engine::codesOf("TempleSignal"), // the server has no cross-server list
        TYPE_HAVE_CROSS,                                      // that list has arrived
        TYPE_SHOW_TEMPLE_BATTLE,                              // on the signal of the temple's battle
        TYPE_SHOW_TEMPLE_PREPARE,
    };
};

}
