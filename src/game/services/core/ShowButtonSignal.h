#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// Shows (true) or hides (false) a button of the main screen: one of the activity column, or the head of the hero whom the tutorial offers.
class ShowButtonSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_FIRST_RECHARGE = engine::codesOf("ShowButtonSignal"),
        TYPE_SHOW_WONDERFUL,
        TYPE_SHOW_OPEN_SERVER,
        TYPE_SHOW_SUNMARK,
        TYPE_SHOW_GUIDE,
    };
};

}
