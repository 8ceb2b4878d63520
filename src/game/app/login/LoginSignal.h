#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// The course of the way into a game server.
class LoginSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_STATE_PROMPT = engine::codesOf("LoginSignal"), // the text
        TYPE_VIEW_BTN_LOGIN,
    };
};

}
