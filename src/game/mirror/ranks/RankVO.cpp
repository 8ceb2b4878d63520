/*
 * Collects the parts of a rank list by place, so that parts can arrive in any order and overlap.
 */
#include "game/mirror/ranks/RankVO.h"

#include "engine/base/Log.h"

#include <limits>

namespace game::ranks
{

const RankItemVO* RankVO::at(int place) const
{
    const auto row = _list.find(place);
    return row == _list.end() ? nullptr : &row->second;
}

// With places 1 to 50 and 101 stored this is 101, so a loop up to it must expect null from at().
int RankVO::length() const
{
    return _list.empty() ? 0 : _list.rbegin()->first;
}

// The name and the count are taken over even when the rows are unusable and the result is false.
// Rows past the end are dropped only if the reply has a count: with rows 1 to 10 and a count of
// 40, places from 41 on go.
bool RankVO::store(const engine::Record& rankListData)
{
    Keys::from(rankListData)("rankName", name)("rankItemCount", itemCount);
    const engine::Record& rows = rankListData["rankList"];
    if (!rows.isList()) return false;
    const double from = rankListData["fromIdx"].finite().value_or(0);
    // A missing first rank reads as 0 and is refused here. The upper limit keeps place from
    // overflowing in the loop.
    if (from < 1 || from + double(rows.size()) > std::numeric_limits<int>::max()) {
        engine::Log::warning("rank list ", name, " ignored: it has no usable first rank");
        return false;
    }
    int place = int(from);
    for (const engine::Record& row : rows.items()) {
        // A known place is updated in its old row, so fields that the reply leaves out keep their
        // values.
        RankItemVO& item = _list[place];
        item.parserData(row);
        item.rankId = place++;
    }
    // The server's list may have become shorter.
    if (rankListData.has("rankItemCount")) _list.erase(_list.upper_bound(std::max(place - 1, itemCount)), _list.end());
    return true;
}

}
