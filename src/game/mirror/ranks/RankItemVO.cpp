/*
 * Reads one row of a rank list into a plain value and reports whether it differs from before.
 */
#include "game/mirror/ranks/RankItemVO.h"

#include "engine/base/Utf8.h"
#include "game/mirror/state/Keys.h"

#include <cmath>

namespace game::ranks
{

bool RankItemVO::parserData(const engine::Record& row)
{
    const RankItemVO before = *this;
    Keys k = Keys::from(row);
    k("rankId", rankId)("score", score)("createTime", createTime)("playerId", playerId)("playerName", playerName);
    k("hostId", hostId)("platformId", platformId)("reserve_int1", reserve_int1)("reserve_int2", reserve_int2)("reserve_int3", reserve_int3);
    // Both clean-ups must come before the comparison. Otherwise a row sent again with a score of
    // 1520.7 would differ from the stored 1520 each time.
    score = std::floor(score);
    playerName = engine::toOneLine(playerName);
    return *this != before;
}

}
