/*
 * Works out what a reward row grants: its amount for a rank, its filled slots, or the ids that
 * apply on the chosen server.
 */
#include "game/services/tables/RewardTables.h"

#include "game/services/core/Core.h"
#include "game/services/tables/HostList.h"

#include <algorithm>

namespace game::tables
{

// Rank 25 takes steps of 10, 3 and 1; less the 3 that rank 1 already has, that is 11 intervals
// below numMax. Beyond rank 900 the sum stays at 27 intervals.
int TBLRankRewardVO::getCount(int rank) const
{
    if (rank < 1) return 0;
    // The reward falls with each rank up to 10, then with every ten ranks up to 100, then with every hundred up to 1000.
    const auto steps = [&](int every) { return std::min<int64_t>(10, (int64_t(rank) + every - 1) / every); };
    return int(std::max<int64_t>(numMin, numMax - (steps(1) + steps(10) + steps(100) - 3) * numInterval));
}

int TBLGiftVO::getItemNum() const
{
    return int(std::count_if(std::begin(itemId.cells), std::end(itemId.cells), [](int id) { return id != 0; }));
}

int StcGiftModel::getLevel(std::string_view id)
{
    const auto found =
        std::find_if(std::begin(TYPE_ARR_GROW_UP), std::end(TYPE_ARR_GROW_UP), [&](const Fixed& gift) { return gift.id == id; });
    return found == std::end(TYPE_ARR_GROW_UP) ? 0 : found->level;
}

std::vector<std::string> TBLRankTypeVO::getReward() const
{
    const bool first = loopNum <= 1 || rewardRegion1 == "0" || hasHost(rewardRegion1, Core::params.hostId);
    std::vector<std::string> ids;
    // "12-13" gives "12" and "13". The min is needed for the last id, which has no dash behind it
    // to remove.
    for (std::string_view rest = first ? rewardIndex1 : rewardIndex2; !rest.empty();) {
        ids.emplace_back(rest.substr(0, rest.find('-')));
        rest.remove_prefix(std::min(rest.size(), ids.back().size() + 1));
    }
    return ids;
}

}
