/*
 * Reads one record from a reply, announces it if it is new, and empties it silently at logout.
 */
#include "game/mirror/ranks/AchievementVO.h"

#include "engine/base/Utf8.h"

namespace game::ranks
{

void AchievementVO::parse(const engine::Record& record)
{
    constexpr int64_t STEP = 500;
    name = engine::toOneLine(record["playerName"].text());
    const double made = record["createTime"].finite().value_or(0);
    // The time tells records apart. With the same time the score is not read again and nothing is
    // announced, though the name above has been refreshed.
    if (made == createTime) return;
    createTime = made;
    // The score counts steps of 500 milliseconds: 130 becomes 65000.
    combatRoundsTime = record["score"].integer() * STEP;
    changed(VOSignal::TYPE_ACHIEVEMENT_CHANGE);
}

void AchievementVO::forget()
{
    answered.setSilently(false);
    name.clear();
    createTime = 0;
    combatRoundsTime = 0;
}

}
