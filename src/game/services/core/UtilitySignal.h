#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// Steps of a role's life that the channel wants to know, in the order of its own numbers. What it is told stands in
// Core::submitGameData.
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
