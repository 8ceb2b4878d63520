#pragma once
#include "engine/base/Record.h"

namespace game
{

// The login parameters: the player's account with the channel, the game server to reach, and the account's platform. The channel's
// login fills them. Fields that it does not know keep their initial values, and are sent nevertheless.
struct ParametersVO {
    std::string regionTitle = "S1", sdkUserID = "0";
    std::string clientip;
    int platformVip = 0, yearPlatformVip = 0;
    bool createPlayer = false; // the account has no role yet
    std::string userid, username, openid;
    std::string hostId = "1";
    std::string serverIP, serverPort; // of the gate server
    std::string pfkey, weburl;
    int worldid = 0, pfdomain = 0, innetip = 0;
    std::string shareNickName;
    int platformId = 1;
    int fangChenMi = 1;
    int enterHostId = 0, opType = 0;
    std::string gameId; // empty: Core::statisticsGameId
    bool formal = true; // loading steps are reported

    const std::string& uid() const { return userid; }
    int area() const; // the host id as a number
    const std::string& host() const { return serverIP; }
    int port() const;

    // Takes over the reply of the channel's login server.
    void setLogin(const engine::Record& reply);

    // What is sent to enter the game or to create the role.
    engine::Record obj() const;
};

}
