#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// What has come of a request to the channel.
class ANESignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SDK_INIT_SUCCESS = engine::codesOf("ANESignal"),
        TYPE_LOGIN_RESULT, // the result is in LoginResultVO
        TYPE_PAY_SUCCESS,
        TYPE_PAY_FAIL,
    };
};

}
