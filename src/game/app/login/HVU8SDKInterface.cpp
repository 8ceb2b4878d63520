/*
 * Turns the status reports of the channel's SDK, which come as a code and a text, into
 * HVU8SDKEvent codes, and keeps what is known of the channel: its parameters, whether it has
 * answered the initialisation and whether a login exists. initialize() must run before the first
 * request, since results come back through the status signal it subscribes to and not as return
 * values. A login result arrives as JSON and is passed on as a Record, which
 * HVU8SDKLoginResult::parser turns into fields.
 */
#include "game/app/login/HVU8SDKInterface.h"

#include "game/app/login/LoginResultVO.h"
#include "game/services/core/Core.h"

namespace game::login
{

using engine::Record;

HVU8SDKLoginResult HVU8SDKLoginResult::parser(const Record& result)
{
    HVU8SDKLoginResult r;
    r.isSuc = result["isSuc"].truth();
    r.isSwitchAccount = result["isSwitchAccount"].truth();
    // After a failure the ids and the token stay empty, even if the record has some.
    if (!r.isSuc) return r;
    r.userID = result["userID"].text();
    r.sdkUserID = result["sdkUserID"].text();
    r.username = result["username"].text();
    r.sdkUsername = result["sdkUsername"].text();
    r.token = result["token"].text();
    r.platID = result["platID"].text();
    return r;
}

void HVU8SDKInterface::initialize()
{
    _context->status.add(this, &HVU8SDKInterface::onStatus);
}

void HVU8SDKInterface::getParams()
{
    // Text that is no valid record gives an empty one, so the fields are emptied instead of
    // keeping old values.
    const Record params = Record::parse(_context->call("u8_params").text()).value_or(Record());
    channel = params["channel"].text();
    channelServer = params["channelServer"].text();
    verServer = params["verServer"].text();
    Core::log("channel:", channel, "channelServer:", channelServer, "verServer:", verServer);
}

void HVU8SDKInterface::invoked()
{
    if (inited) _context->call("u8_InvokeEvent");
}

// For a login, `level` holds the account with its token: it is never logged.
void HVU8SDKInterface::onStatus(const std::string& code, const std::string& level)
{
    Core::log("onStatus code:", code);
    if (code == "OnInitStatus") {
        inited = true;
        // Read before either event goes out, so that its listeners already find the parameters.
        getParams();
        if (level != "0") return event.dispatch(HVU8SDKEvent::TYPE_INIT_FAILED, level);
        event.dispatch(HVU8SDKEvent::TYPE_INIT_SUCCESS);
        hasLogin = _context->call("u8_checkLoginState").truth();
    } else if (code == "OnLoginSuc") {
        const Record result = Record::parse(level).value_or(Record());
        Core::log("OnLoginSuc:", result["isSuc"].truth());
        event.dispatch(HVU8SDKEvent::TYPE_LOGIN_SUCCESS, result);
    } else if (code == "OnLoginFail") {
        Core::log("OnLoginFail:", level);
        hasLogin = false; // or an expired login would be tried for ever
        event.dispatch(HVU8SDKEvent::TYPE_LOGIN_FAILED, level);
    } else if (code == "OnLogout") {
        hasLogin = false;
        event.dispatch(HVU8SDKEvent::TYPE_LOGOUT);
    } else if (code == "OnPayResult") {
        Core::log("onStatus level:", level);
        event.dispatch(level == "0" ? HVU8SDKEvent::TYPE_PAY_SUCCESS : HVU8SDKEvent::TYPE_PAY_FAIL);
    }
}

}
