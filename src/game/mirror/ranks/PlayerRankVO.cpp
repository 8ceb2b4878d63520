/*
 * Stores the player's own rank and row without announcing them, and tells the caller whether to do
 * so.
 */
#include "game/mirror/ranks/PlayerRankVO.h"

namespace game::ranks
{

bool PlayerRankVO::store(const engine::Record& playerRank)
{
    if (!playerRank.isMap()) return false;
    rankItem.parserData(playerRank["rankItem"]);
    // Replaces the rank that the row itself may have brought. A negative one becomes UNRANKED, so
    // it can never pass for UNKNOWN, and a first reply always counts as a change.
    rankItem.rankId = std::max(playerRank["rankId"].integer(), UNRANKED);
    const bool moved = rankItem.rankId != rankId();
    rankId.setSilently(rankItem.rankId);
    return moved;
}

}
