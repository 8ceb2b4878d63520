#pragma once
#include "engine/base/Record.h"
#include "engine/base/Signal.h"

namespace game::login
{

// The channel's SDK, which is part of a device: calls by name, and status events. A device brings its own by setting `device`
// before the client starts; elsewhere LocalChannel stands in.
class ChannelSdk : public engine::Listener
{
public:
    static inline ChannelSdk* device = nullptr;
    static ChannelSdk& current();

    virtual engine::Record call(std::string_view function, const std::string& argument = {}) = 0;
    engine::Signal<const std::string&, const std::string&> status; // code and level, on a later turn than the call
};

}
