/*
 * Looks up price and length of a quick run by its number in the day, with a formula for runs that
 * the table lacks.
 */
#include "game/features/farm/QuickRun.h"

#include "game/services/tables/InstanceTables.h"

namespace game::farm
{

QuickRun QuickRun::of(int64_t ordinal, tables::StcQuicklyFightModel& table)
{
    static constexpr int HIGHEST_PRICE = 200;
    const int n = int(std::clamp<int64_t>(ordinal, -1, 10'000));
    if (const auto row = table.getTBLVOByID(n)) return {std::min(row->costGold, HIGHEST_PRICE), row->fightTime};
    // Integer division makes steps: run 4 costs 2 * (10 + 10 * 2) = 60, and run 10 would cost 5 *
    // 50 = 250 but is capped at 200.
    return {n > 0 ? std::min((n + 1) / 2 * (10 + 10 * ((n + 2) / 3)), HIGHEST_PRICE) : 0, 2};
}

}
