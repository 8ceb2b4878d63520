#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// Events of a role that are reported to the channel's SDK, in the order of its own codes. The report is made of Core::submitGameData.
class UtilitySignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SELECT_SERVER = engine::codesOf("UtilitySignal"),
        TYPE_CREATE_ROLE,
        TYPE_ENTER_GAME,
        TYPE_LEVEL_UP,
        TYPE_EXIT_GAME,
    };
};

}
