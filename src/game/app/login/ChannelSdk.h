#pragma once
#include "engine/base/Record.h"
#include "engine/base/Signal.h"

#include <map>

namespace game::login
{

// Stands in for the channel's SDK, which is part of a device. It takes the same calls and answers them with the same status
// events, as the settings say (docs/settings.md). A device's own library goes behind these two members.
class ChannelSdk : public engine::Listener
{
public:
    static inline engine::Record settings = engine::Record::map(); // "sdk" of the settings file

    engine::Record call(std::string_view function, const std::string& argument = {});
    engine::Signal<const std::string&, const std::string&> status; // code and level, on a later turn than the call

    // What the game has handed over, by the name of the call.
    std::multimap<std::string, engine::Record, std::less<>> submitted;

private:
    void tell(const char* code, std::string level);
    void logIn();
    const engine::Record& account() const;

    size_t _account = 0; // the one that signs in: each logout leads on to the next
};

}
