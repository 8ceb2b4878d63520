/*
 * Derives what battle places need beyond their columns: opening texts, map tiers, maps sorted by
 * power and the monsters of temple bosses. derive() works on one row, decoded() on the whole
 * table. The lookups by power and by index share the sorted list, which getAllMap() returns after
 * checkDecode().
 */
#include "game/services/tables/InstanceTables.h"

#include "engine/base/Text.h"

#include <algorithm>

namespace game::tables
{

static int minutesOf(int clock) // 930 is half past nine
{
    // 930 becomes 9 * 60 + 30 = 570, so differences are real minutes.
    return clock / 100 * 60 + clock % 100;
}

void TBLInsTemporaryVO::derive()
{
    // The text starts with Monday, so Sunday comes last although its column is number 0.
    const std::pair<int, const char*> days[] = {{week1Open, "周一"}, {week2Open, "周二"}, {week3Open, "周三"}, {week4Open, "周四"},
                                                {week5Open, "周五"}, {week6Open, "周六"}, {week0Open, "周日"}};
    for (const auto& [open, name] : days)
        if (open == 1) openDay += (openDay.empty() ? "" : "、") + std::string(name);
    const auto twoDigits = [](int n) { return (n < 10 ? "0" : "") + std::to_string(n); };
    const auto shown = [&](int clock) { return twoDigits(clock / 100) + ":" + twoDigits(clock % 100); };
    strOpenTime = shown(openTime) + "-" + shown(closeTime);
}

bool TBLInsTemporaryVO::isOpenTime(int hours, int minutes) const
{
    const int now = hours * 60 + minutes;
    // Both ends are excluded: 930 to 1100 is open from 9:31 to 10:59.
    return now > minutesOf(openTime) && now < minutesOf(closeTime);
}

void TBLAreaDataVO::derive()
{
    areaDifficulty = id / 1000;
}

void StcAreaDataModel::decoded(std::span<TBLAreaDataVO> rows)
{
    _byPower.clear();
    for (const auto& row : rows) _byPower.push_back(&row);
    // Maps whose power is missing (NaN) go to the end: neither lookup by power finds them.
    std::stable_sort(_byPower.begin(), _byPower.end(),
                     [](auto* a, auto* b) { return a->power < b->power || (std::isnan(b->power) && !std::isnan(a->power)); });
}

std::vector<StcAreaDataModel::Named> StcAreaDataModel::getAllMapList()
{
    std::vector<Named> all;
    for (const auto& row : rows()) all.push_back({engine::text(row.mapName, ".", row.id), row.id});
    return all;
}

const std::vector<const TBLAreaDataVO*>& StcAreaDataModel::getMapListByKindType(Id tier)
{
    return _byTier.find(rows(), tier);
}

const std::vector<const TBLAreaDataVO*>& StcAreaDataModel::getAllMap()
{
    checkDecode();
    return _byPower;
}

int StcAreaDataModel::getIndexByID(int id)
{
    const auto& all = getAllMap();
    const auto found = std::find_if(all.begin(), all.end(), [&](auto* map) { return map->id == id; });
    return found == all.end() ? -1 : int(found - all.begin());
}

Found<TBLAreaDataVO> StcAreaDataModel::getAreaDataByPower(double power)
{
    // The list ascends, so the last map that passes is the hardest; null if even the first needs
    // more.
    const TBLAreaDataVO* best = nullptr;
    for (const auto* map : getAllMap())
        if (map->power <= power) best = map;
    return best;
}

Found<TBLAreaDataVO> StcAreaDataModel::getNextAreaDataByPower(double power)
{
    for (const auto* map : getAllMap())
        if (map->power > power) return map;
    return nullptr;
}

Found<TBLInsHeartDevilVO> StcInsHeartDevilModel::getItem(int peakLevel, int profession)
{
    // Levels 1 to 10 use row 10, and 11 gives (11 + 9) / 10 * 10 = 20. The clamp lifts lower
    // levels to 1 and keeps the addition from overflowing.
    return Table::getItem((std::clamp(peakLevel, 1, 1'000'000) + 9) / 10 * 10, profession);
}

void StcEmeraldDreamModel::decoded(std::span<TBLEmeraldDreamVO> rows)
{
    std::stable_sort(rows.begin(), rows.end(), [](const auto& a, const auto& b) { return a.id < b.id; });
}

void StcFaithTempleModel::decoded(std::span<TBLInsFaithTempleVO> rows)
{
    for (auto& row : rows) row.mobTypeVO = _monsters->getTBLVO(row.mobType);
}

Found<TBLInsHellCircleVO> StcInsHellCircleModel::getMaxIDItem()
{
    // decoded() sets maxID, so it must have run before maxID is read as the key; otherwise the key
    // could still be 0.
    checkDecode();
    return getItem(maxID);
}

}
