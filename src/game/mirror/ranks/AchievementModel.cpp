/*
 * Keeps one AchievementVO for each combination of kind, instance and floor, under a number that
 * the server's replies use too.
 */
#include "game/mirror/ranks/AchievementModel.h"

namespace game::ranks
{

AchievementVO& AchievementModel::recordOf(AchievementType kind, int instanceId, int floor)
{
    // Four decimal digits each for floor and instance: kind 10, instance 1, floor 25 gives
    // 1000010025. Either one at 10000 or more would run into its neighbour. The 64-bit type keeps
    // larger kinds from overflowing.
    constexpr int64_t DIGITS = 10000;
    const int64_t id = floor + (instanceId + kind * DIGITS) * DIGITS;
    return _records.try_emplace(id, id).first->second;
}

void AchievementModel::setAchievementData(const engine::Record& list)
{
    // Entries with an id that recordOf was never asked for are skipped.
    for (const engine::Record& entry : list.items())
        if (const auto record = _records.find(entry["hostAchiveId"].integer64()); record != _records.end()) record->second.parse(entry);
}

void AchievementModel::clearForLogout()
{
    // Floors hold on to these objects, so they are emptied and not erased.
    for (auto& [id, record] : _records) record.forget();
}

}
