#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// The steps of the start, each raised when the one before has ended: TYPE_INIT, TYPE_LOCAL_RESOURCE_FINISH, TYPE_SDK_INIT_SUCCESS,
// TYPE_CHECK_UPDATE_FINISH.
class ANECmdSignal : public engine::CommandSignal
{
public:
    enum Code : int { TYPE_INIT = 1, TYPE_SDK_INIT_SUCCESS, TYPE_CHECK_UPDATE_FINISH, TYPE_LOCAL_RESOURCE_FINISH };
};

}
