#pragma once
#include "engine/base/Record.h"

namespace game::ranks
{

// One row of a rank list. It is a plain value: whoever must remember an opponent copies it.
struct RankItemVO {
    int rankId = 0; // from 1; 0: none
    double score = 0, createTime = 0;
    std::string playerId, playerName, hostId;
    int platformId = 0;
    int reserve_int1 = 0, reserve_int2 = 0, reserve_int3 = 0; // each list has its own meaning for them

    bool parserData(const engine::Record& row); // whether anything has changed; absent keys change nothing
    bool operator==(const RankItemVO&) const = default;
};

}
