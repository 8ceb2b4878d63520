#pragma once
#include "engine/base/CodedSignal.h"

namespace game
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

    static inline std::string chatCommand; // a setting; empty: none

    // A chat line that holds the key word opens the panel, and is not to be sent.
    bool handleCommand(const std::string& line)
    {
        if (chatCommand.empty() || line.find(chatCommand) == std::string::npos) return false;
        dispatch(TYPE_SHOW);
        return true;
    }
};

}
