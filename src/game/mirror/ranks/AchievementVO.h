#pragma once
#include "game/mirror/state/VOBase.h"

namespace game::ranks
{

enum AchievementType : int {
    TYPE_EMERALD_DREAM_FIRST_BLOOD = 10, // the tower uses it too
    TYPE_EMERALD_DREAM_SPEED_1,
    TYPE_EMERALD_DREAM_SPEED_2,
    TYPE_EMERALD_DREAM_SPEED_3,
};

// Who on this server cleared a floor first, or fastest. Announces TYPE_ACHIEVEMENT_CHANGE when the record is a new one, and when the
// server has answered for the first time.
class AchievementVO : public VOBase
{
public:
    explicit AchievementVO(int64_t id) : achieveID(id) {}

    const int64_t achieveID;
    Field<bool> answered{this, VOSignal::TYPE_ACHIEVEMENT_CHANGE}; // false: the server has not said yet whether anybody holds it
    std::string name;                                              // of the holder, in one line
    double createTime = 0;                                         // 0: nobody holds it
    int64_t combatRoundsTime = 0;                                  // the length of the battle in milliseconds

    void parse(const engine::Record& record) override;
    void forget();
};

}
