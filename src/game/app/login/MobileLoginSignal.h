#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// The course of the login, for the login screen.
class MobileLoginSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_QUERY_SERVERS_FINISH = engine::codesOf("MobileLoginSignal"), // the list is there
        TYPE_SHOW_PROMPT,
        TYPE_CHANGE_PROMPT_CONTENT, // the text
        TYPE_LOGIN_FAILED,          // the text: the player may go on from there
        TYPE_SHOW_CHOOSE_REGION,
        TYPE_HIDE_CHOOSE_REGION,
        TYPE_CHANGE_REGION, // the RegionVO
        TYPE_TEST_LOGIN,
        TYPE_SHOW_SDK_LOGIN, // once more, after a failure
        TYPE_SDK_LOGIN,
    };
};

}
