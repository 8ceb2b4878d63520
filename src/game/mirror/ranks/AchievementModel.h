#pragma once
#include "game/mirror/ranks/AchievementVO.h"

#include <map>

namespace game::ranks
{

// The records (AchievementVO) that somebody has asked for. The objects last as long as the program; a logout only empties them.
class AchievementModel : public engine::Listener
{
public:
    AchievementVO& recordOf(AchievementType kind, int instanceId, int floor); // made when first asked for
    void setAchievementData(const engine::Record& list);
    void clearForLogout();

private:
    std::map<int64_t, AchievementVO> _records;
};

}
