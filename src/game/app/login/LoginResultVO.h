#pragma once
#include "engine/base/Record.h"

namespace game::login
{

// What the channel says about a login. The token logs in: it goes to the channel's login server and nowhere else.
struct HVU8SDKLoginResult {
    bool isSuc = false, isSwitchAccount = false;
    std::string userID, sdkUserID, username, sdkUsername, token, platID; // empty where it has failed

    static HVU8SDKLoginResult parser(const engine::Record& result);
};

// Who is signed in at the channel, and the server chosen last.
struct LoginResultVO : HVU8SDKLoginResult {
    std::string regionTitle;
};

}
