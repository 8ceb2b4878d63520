#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// How the login to a game server goes on.
class LoginSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_STATE_PROMPT = engine::codesOf("LoginSignal"), // payload: a text to show, the current step or why it has failed
        TYPE_VIEW_BTN_LOGIN,
    };
};

}
