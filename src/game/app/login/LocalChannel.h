#pragma once
#include "game/app/login/ChannelSdk.h"

namespace game::login
{

// Stands in for the channel's SDK. It takes the same calls and answers them with the same status events, as the settings say
// (docs/settings.md).
class LocalChannel : public ChannelSdk
{
public:
    static inline engine::Record settings = engine::Record::map(); // "sdk" of the settings file

    engine::Record call(std::string_view function, const std::string& argument) override;
    engine::Signal<std::string_view, const std::string&> called; // dispatched with the function and argument of each call()

private:
    void tell(const char* code, std::string level);
    void logIn();
    void pay(const engine::Record& order);
    const engine::Record& account() const;

    size_t _logouts = 0; // each leads on to the next account of the settings
};

}
