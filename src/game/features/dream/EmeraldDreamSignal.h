#pragma once
#include "engine/base/CodedSignal.h"

namespace game::dream
{

// Dispatched between the pages of a dream's panel, and for the replies that they wait for.
class EmeraldDreamSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_CHANGE_TEAM = engine::codesOf("EmeraldDreamSignal"),
        TYPE_SHOW_PREPARE_MAIN,
        TYPE_CHANGE_TEAM_RETURN, // with the reply, which may be a refusal
        TYPE_SWEEP_RETURN,       // with the reply
    };
};

}
