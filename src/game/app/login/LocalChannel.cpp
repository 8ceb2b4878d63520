/*
 * Plays the channel's SDK from settings: call() takes the name of a function, and what the SDK
 * would report later goes through the status signal by way of tell(). An entry under "faults"
 * replaces the normal result of the initialisation, a login or a payment, and "answers" holds
 * direct return values. The count of logouts is shared by login and payment: it picks the account
 * and marks a payment as outdated.
 */
#include "game/app/login/LocalChannel.h"

#include "engine/base/Injector.h"
#include "engine/base/Loop.h"
#include "engine/io/Http.h"

namespace game::login
{

using engine::Record;

ChannelSdk& ChannelSdk::current()
{
    return device ? *device : engine::Injector::current().get<LocalChannel>();
}

Record LocalChannel::call(std::string_view function, const std::string& argument)
{
    called.dispatch(function, argument);
    const auto fault = [&] { return settings["faults"][std::string(function)].text(); };
    if (function == "u8_init") {
        tell("OnInitStatus", fault().empty() ? "0" : fault());
    } else if (function == "u8_params") {
        const Record params = Record::map({{"channel", settings["channel"].text()},
                                           {"channelServer", settings["channelServer"].text()},
                                           {"verServer", settings["versionServer"].text()}});
        // Wrapped as JSON text, because HVU8SDKInterface::getParams parses the text of the answer.
        return Record(params.json());
    } else if (function == "u8_login" || function == "u8_login_custom" || function == "u8_loginByNotSDKAuth" ||
               function == "u8_switchLogin") {
        if (fault().empty())
            logIn();
        else
            tell("OnLoginFail", fault());
    } else if (function == "u8_logout") {
        ++_logouts;
        tell("OnLogout", "");
    } else if (function == "u8_pay") {
        if (fault().empty())
            pay(Record::parse(argument).value_or(Record()));
        else
            tell("OnPayResult", fault());
    }
    return settings["answers"][std::string(function)];
}

void LocalChannel::tell(const char* code, std::string level)
{
    // With this word as the fault no event follows, as from an SDK that doesn't reply.
    if (level == "silence") return;
    // Posted to the loop, so that the caller of call() isn't interrupted by its own result. The
    // lambda owns both texts, as the caller's may be gone by then.
    engine::Loop::current().post(this, [this, code = std::string(code), level = std::move(level)] { status.dispatch(code, level); });
}

void LocalChannel::logIn()
{
    Record result = account();
    // Without a configured account an empty map is reported, with isSuc false because sdkUserID is
    // empty.
    if (!result.isMap()) result = Record::map();
    const bool known = !result["sdkUserID"].text().empty();
    result.set("isSuc", known).set("isSwitchAccount", _logouts > 0);
    tell("OnLoginSuc", result.json());
}

// Reports the payment to the server, as a real channel does: the server then books the diamonds.
void LocalChannel::pay(const Record& order)
{
    using engine::Http;
    const std::string query =
        Http::query({{"userId", order["roleId"].text()}, {"hostid", order["serverId"].text()}, {"productId", order["productId"].text()}});
    engine::Injector::current().get<Http>().get(
        this, Http::join(settings["channelServer"].text(), "/api/pay?" + query),
        [this, logouts = _logouts](const engine::HttpAnswer& answer) {
            if (logouts != _logouts) return; // the player who paid has logged out
            tell("OnPayResult", Record::parse(answer.body).value_or(Record())["success"].truth() ? "0" : "not booked");
        });
}

const Record& LocalChannel::account() const
{
    const Record& others = settings["otherAccounts"];
    // With two other accounts the place runs 0, 1, 2, 0 for 0 to 3 logouts: the main account,
    // others[0], others[1], then the main one again. Without others the divisor is 1 and the place
    // stays 0.
    const size_t place = _logouts % (others.size() + 1);
    return place ? others[place - 1] : settings["account"];
}

}
