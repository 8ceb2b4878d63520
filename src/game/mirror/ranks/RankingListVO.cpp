/*
 * Joins a list with the player's own rank, so that one reply updates both and one listener hears
 * of both.
 */
#include "game/mirror/ranks/RankingListVO.h"

#include "game/services/tables/RewardTables.h"

namespace game::ranks
{

RankingListVO::RankingListVO(const tables::TBLRankingListVO* row) : tbl(row)
{
    // Changes of the two members are passed on as this object's own, which is why parse can
    // dispatch on the members.
    follow(rankVO);
    follow(palyerRankVO);
}

void RankingListVO::parse(const engine::Record& rankListData)
{
    // Both are stored before either is announced, so a listener to one never reads an old state of
    // the other.
    const bool filled = rankVO.store(rankListData), moved = palyerRankVO.store(rankListData["playerRank"]);
    if (filled) rankVO.signal.dispatch(VOSignal::TYPE_RANK_CHANGE, &rankVO);
    if (moved) palyerRankVO.signal.dispatch(VOSignal::TYPE_PLAYER_RANK_CHANGE, &palyerRankVO);
}

std::string RankingListVO::getValue(const RankItemVO& row) const
{
    const std::string_view shown = tbl ? std::string_view(tbl->showIndex) : "";
    // The detour through a whole number avoids the decimals of std::to_string(double), which would
    // show 1520.000000. Without a table row, or with another column name, the result is empty.
    if (shown == "score") return std::to_string(engine::Record(row.score).integer64());
    if (shown == "reserve_int1") return std::to_string(row.reserve_int1);
    if (shown == "reserve_int2") return std::to_string(row.reserve_int2);
    if (shown == "reserve_int3") return std::to_string(row.reserve_int3);
    return {};
}

void RankingListVO::forget()
{
    rankVO.clear();
    rankVO.itemCount = 0;
    // UNKNOWN and not UNRANKED, so that the first reply after the next login counts as a change
    // even for an unranked player.
    palyerRankVO.rankId.setSilently(PlayerRankVO::UNKNOWN);
    palyerRankVO.rankItem = {};
}

}
