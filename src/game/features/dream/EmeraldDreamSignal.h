#pragma once
#include "engine/base/CodedSignal.h"

namespace game::dream
{

// What the screens of one dream tell each other, and the replies that concern them.
class EmeraldDreamSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_CHANGE_TEAM = engine::codesOf("EmeraldDreamSignal"),
        TYPE_SHOW_PREPARE_MAIN,
        TYPE_CHANGE_TEAM_RETURN, // granted or not
        TYPE_SWEEP_RETURN,       // the reply
    };
};

}
