/*
 * Carries the login server's reply into the record that is sent to the game. setLogin() overwrites
 * the fields which the reply supplies, and obj() later reads them together with those still at
 * their initial values.
 */
#include "game/services/core/ParametersVO.h"

namespace game
{

using engine::Record;

int ParametersVO::area() const
{
    return Record(hostId).integer();
}

int ParametersVO::port() const
{
    return Record(serverPort).integer();
}

void ParametersVO::setLogin(const Record& reply)
{
    platformId = pfdomain = reply["platId"].integer();
    // Host id and port are kept as text; area() and port() turn them back into numbers.
    hostId = std::to_string(reply["hostId"].integer());
    serverPort = std::to_string(reply["serverPort"].integer());
    enterHostId = reply["enterHostId"].integer();
    opType = reply["opType"].integer();
    openid = reply["openId"].text();
    userid = reply["userId"].text();
    serverIP = reply["serverIp"].text();
    clientip = reply["clientIp"].text();
    createPlayer = reply["createPlayer"].view() == "true"; // only the text "true" counts, not a boolean
    fangChenMi = 1;
    // The reply sets no name, so one left from an earlier login must not be sent with this
    // account.
    username.clear();
}

Record ParametersVO::obj() const
{
    return Record::map({
        {"uid", userid},
        {"name", username},
        {"openId", openid},
        {"pfkey", pfkey},
        {"weburl", weburl},
        {"hostid", hostId},
        {"platformVip", platformVip},
        {"yearPlatformVip", yearPlatformVip},
        {"clientip", clientip},
        {"worldid", worldid},
        {"pfdomain", pfdomain},
        {"platformId", platformId},
        {"innetip", innetip},
        {"shareNickName", shareNickName},
        {"cm", fangChenMi},
        {"enterHostId", enterHostId},
        {"opType", opType},
    });
}

}
