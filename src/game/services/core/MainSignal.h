#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// Asks the root screens to show something, or to hide it.
class MainSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_PROMPT = engine::codesOf("MainSignal"),
        TYPE_SHOW_MOBILE_LOGIN,
        TYPE_SHOW_QUIT,   // true: show, false: hide
        TYPE_SHOW_UPDATE, // true: show, false: hide
    };
};

}
