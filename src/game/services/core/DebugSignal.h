#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// Opens the developers' panel, and announces network traffic to it.
class DebugSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW = engine::codesOf("DebugSignal"), // shows the panel, or hides it if it is shown
        TYPE_RECEIVE_BYTE,                          // this and the next two: INetworkModel has changed
        TYPE_SEND_BYTE,
        TYPE_SOCKET_STATUS,
    };

    static inline std::string chatCommand; // a chat line that contains this opens the panel; empty: no line does

    // Opens the panel if the chat line contains the key word. If so, returns true: such a line must not be sent.
    bool handleCommand(const std::string& line)
    {
        if (chatCommand.empty() || line.find(chatCommand) == std::string::npos) return false;
        dispatch(TYPE_SHOW);
        return true;
    }
};

}
