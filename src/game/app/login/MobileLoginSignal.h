#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// The course of the login, for the login screen.
class MobileLoginSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_QUERY_SERVERS_FINISH = engine::codesOf("MobileLoginSignal"), // the server list is complete
        TYPE_SHOW_PROMPT,
        TYPE_CHANGE_PROMPT_CONTENT, // payload: the text
        TYPE_LOGIN_FAILED,          // payload: the reason, a text that is shown with a button to try again
        TYPE_SHOW_CHOOSE_REGION,
        TYPE_HIDE_CHOOSE_REGION,
        TYPE_CHANGE_REGION, // payload: the RegionVO
        TYPE_TEST_LOGIN,
        TYPE_SHOW_SDK_LOGIN, // starts the login again, after a failure
        TYPE_SDK_LOGIN,
    };
};

}
