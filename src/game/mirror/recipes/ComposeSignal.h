/*
 * Defines the code by which ComposeModel tells listeners of a successful compose.
 */
#pragma once
#include "engine/base/CodedSignal.h"

namespace game::recipes
{

class ComposeSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_COMPOSE_SUCCESS = engine::codesOf("ComposeSignal"),
    };
};

}
