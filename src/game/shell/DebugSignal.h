#pragma once
#include "engine/base/CodedSignal.h"

namespace game::shell
{

// Of the developers' panel.
class DebugSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW = engine::codesOf("DebugSignal"), // or hide
        TYPE_RECEIVE_BYTE,                          // these three: there is news in INetworkModel
        TYPE_SEND_BYTE,
        TYPE_SOCKET_STATUS,
    };
};

}
