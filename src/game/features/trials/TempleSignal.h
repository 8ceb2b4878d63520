#pragma once
#include "engine/base/CodedSignal.h"

namespace game::trials
{

// Notifies the screens of the temple of faith.
class TempleSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_CAN_NOT_CROSS = engine::codesOf("TempleSignal"), // the server has no cross-server list any more
        TYPE_HAVE_CROSS,                                      // the cross-server list has arrived for the first time
        TYPE_SHOW_TEMPLE_BATTLE,                              // dispatched on the signal of TempleBattleModel
        TYPE_SHOW_TEMPLE_PREPARE,
    };
};

}
