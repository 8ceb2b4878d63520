/*
 * Fills a server and the account's role on it from a record of the server list.
 */
#include "game/app/login/RegionVO.h"

#include "engine/base/Clock.h"

#include <cstdio>

namespace game::login
{

using engine::Record;

RegionPlayerVO RegionPlayerVO::parser(const Record& player)
{
    return {player["playerId"].text(), player["name"].text(), player["level"].text(), player["peakLevel"].text(), player["vip"].text()};
}

static double midnight(const std::string& day)
{
    engine::LocalTime date{};
    // All three numbers are needed: "2024-03-05" gives a date, "2024-03" only two numbers and so
    // 0.
    const bool whole = std::sscanf(day.c_str(), "%4d-%2d-%2d", &date.year, &date.month, &date.day) == 3;
    return whole ? engine::Clock::fromLocal(date) : 0;
}

void RegionVO::parser(const Record& server)
{
    hostId = server["hostId"].text();
    hostIdNum = server["hostId"].integer();
    title = server["title"].text();
    openDate = midnight(server["openDate"].text());
    // The same object is filled again if a host id comes twice, and an old role must not survive
    // that.
    player.reset();
    if (server.has("playerData")) player = RegionPlayerVO::parser(server["playerData"]);
}

}
