#pragma once
#include "engine/base/Record.h"
#include "engine/base/Signal.h"

namespace game::login
{

// The SDK of the channel, the platform that distributes the game. It exists on devices only, and consists of functions that are called by
// name, and status events. A device sets `device` to its own before the client starts; elsewhere LocalChannel stands in.
class ChannelSdk : public engine::Listener
{
public:
    static inline ChannelSdk* device = nullptr;
    static ChannelSdk& current();

    virtual engine::Record call(std::string_view function, const std::string& argument = {}) = 0;
    engine::Signal<const std::string&, const std::string&> status; // code and level (its data); dispatched in a later iteration than call()
};

}
