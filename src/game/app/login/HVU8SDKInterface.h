#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"
#include "game/app/login/ChannelSdk.h"

namespace game::login
{

// What the channel's SDK reports.
class HVU8SDKEvent : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_INIT_SUCCESS = engine::codesOf("HVU8SDKEvent"),
        TYPE_INIT_FAILED,   // payload: the reason, as the SDK names it
        TYPE_LOGIN_SUCCESS, // payload: the result, for HVU8SDKLoginResult
        TYPE_LOGIN_FAILED,  // payload: the reason, as the SDK names it
        TYPE_LOGOUT,
        TYPE_PAY_SUCCESS,
        TYPE_PAY_FAIL,
    };
};

// The channel's SDK: account, payment, role data, and the dialogs of its own.
class HVU8SDKInterface : public engine::Listener
{
public:
    HVU8SDKEvent event;
    std::string channel, channelServer, verServer; // empty until the parameters are read
    bool inited = false, hasLogin = false;

    void initialize();

    // The SDK reports the result of these calls as an event.
    void init() { _context->call("u8_init"); }
    void login() { _context->call("u8_login"); }
    void loginCustom(const std::string& type) { _context->call("u8_login_custom", type); }
    void loginByNotSDKAuth() { _context->call("u8_loginByNotSDKAuth"); }
    void switchLogin() { _context->call("u8_switchLogin"); }
    void logout() { _context->call("u8_logout"); }
    void pay(const engine::Record& params) { _context->call("u8_pay", params.json()); }

    bool isSupportLogout() { return _context->call("u8_isSupportLogout").truth(); }
    bool isSupportExit() { return _context->call("u8_isSupportExit").truth(); }
    void sdkExit() { _context->call("u8_exit"); }
    void submitGameData(const engine::Record& data) { _context->call("u8_submitExtraData", data.json()); }
    void log(const std::string& line) { _context->call("u8_log", line); }
    void invoked(); // the player is back, perhaps from a page of the channel's
    void getParams();

private:
    void onStatus(const std::string& code, const std::string& level);

    ChannelSdk* _context = &ChannelSdk::current();
};

// Has the device merge a patch of the program. No reply follows: if it succeeds, the device replaces this program by the new one.
class HVMergePatchInterface
{
public:
    void patch(const std::string& oldApk, const std::string& newApk, const std::string& patch)
    {
        _context->call("patch", engine::Record::list({oldApk, newApk, patch}).json());
    }

private:
    ChannelSdk* _context = &ChannelSdk::current();
};

}
