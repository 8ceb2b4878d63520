/*
 * Plays the channel from a settings record: call() picks the behaviour by function name, and
 * tell() posts the resulting status event to the loop. A fault set for a function replaces its
 * success, and _account, raised by each logout, decides who logs in next.
 */
#include "game/app/login/ChannelSdk.h"

#include "engine/base/Loop.h"

namespace game::login
{

using engine::Record;

Record ChannelSdk::call(std::string_view function, const std::string& argument)
{
    // The fault's text becomes the data of the event. With "PX_UserDeny" set for u8_login,
    // OnLoginFail carries that reason; with "silence", tell() sends nothing, which lets the
    // login's time-out run.
    const auto fault = [&] { return settings["faults"][std::string(function)].text(); };
    if (function == "u8_init") {
        tell("OnInitStatus", fault().empty() ? "0" : fault());
    } else if (function == "u8_params") {
        const Record params = Record::map({{"channel", settings["channel"].text()},
                                           {"channelServer", settings["channelServer"].text()},
                                           {"verServer", settings["versionServer"].text()}});
        return Record(params.json());
    } else if (function == "u8_login" || function == "u8_login_custom" || function == "u8_loginByNotSDKAuth" ||
               function == "u8_switchLogin") {
        fault().empty() ? logIn() : tell("OnLoginFail", fault());
    } else if (function == "u8_logout") {
        ++_account;
        tell("OnLogout", "");
    } else if (function == "u8_pay") {
        submitted.emplace(function, Record::parse(argument).value_or(Record()));
        tell("OnPayResult", fault().empty() ? "0" : fault());
    } else if (function == "u8_submitExtraData" || function == "u8_InvokeEvent" || function == "patch") {
        submitted.emplace(function, Record::parse(argument).value_or(Record()));
    }
    return settings["answers"][std::string(function)];
}

void ChannelSdk::tell(const char* code, std::string level)
{
    if (level == "silence") return;
    // The closure owns its strings, as it runs after the caller has returned.
    engine::Loop::current().post(this, [this, code = std::string(code), level = std::move(level)] { status.dispatch(code, level); });
}

void ChannelSdk::logIn()
{
    Record result = account();
    // Without a usable account the event is still OnLoginSuc, but with isSuc false.
    if (!result.isMap()) result = Record::map();
    const bool known = !result["sdkUserID"].text().empty();
    result.set("isSuc", known).set("isSwitchAccount", _account > 0);
    tell("OnLoginSuc", result.json());
}

const Record& ChannelSdk::account() const
{
    const Record& others = settings["otherAccounts"];
    // With two other accounts the count wraps at 3: 0 is the main account, 1 and 2 are the others,
    // and 3 is the main one again.
    const size_t place = _account % (others.size() + 1);
    return place ? others[place - 1] : settings["account"];
}

}
