#pragma once
#include <cstdint>
#include <string>

namespace game
{

// What the channel's SDK is told about the role.
struct SubmitGameDataVO {
    bool inited = false;
    std::string roleID, roleName, roleLevel;
    int serverID = 0;
    std::string serverName;
    int vip = 0;
    int64_t moneyNum = 0;
    unsigned createTime = 0, levelUpTime = 0; // seconds
};

}
