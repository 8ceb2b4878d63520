#pragma once
#include "engine/base/Listener.h"
#include "engine/base/Record.h"

namespace game::login
{

// The account's role on a game server.
struct RegionPlayerVO {
    std::string playerId, name, level, peakLevel, vip;

    static RegionPlayerVO parser(const engine::Record& player);
};

// A game server.
struct RegionVO : engine::Listener {
    std::string hostId;
    int hostIdNum = 0;
    std::string title;
    double openDate = 0; // midnight of the opening day in the device's time zone, in milliseconds since 1970; 0: unknown
    std::optional<RegionPlayerVO> player;
    int index = 0; // its number within its list, the oldest being 1

    void parser(const engine::Record& server);
};

}
