#pragma once
#include "engine/base/Record.h"

namespace game::login
{

// What the channel says about a login. Whoever has the token can log in, so it must go to nobody but the channel's login server.
struct HVU8SDKLoginResult {
    bool isSuc = false, isSwitchAccount = false;
    std::string userID, sdkUserID, username, sdkUsername, token, platID; // empty if the login has failed

    static HVU8SDKLoginResult parser(const engine::Record& result);
};

// Who is signed in at the channel, and the server chosen last.
struct LoginResultVO : HVU8SDKLoginResult {
    std::string regionTitle;

    void setLogin(const engine::Record& result) { HVU8SDKLoginResult::operator=(parser(result)); } // `result`: as the SDK reports it
};

}
