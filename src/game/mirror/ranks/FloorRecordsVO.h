#pragma once
#include "game/mirror/ranks/AchievementVO.h"

namespace game::ranks
{

// Base of a floor of the dreams or the tower: the slots that AchievementCmd fills. It announces the changes of their records too.
class FloorRecordsVO : public VOBase
{
public:
    FloorRecordsVO(int instanceId, int number) : type(instanceId), floor(number) {}

    const int type, floor;
    Child<AchievementVO> achieveFirstBlood{this}, achieveTheFirst{this}, achieveTheSecond{this}, achieveTheThird{this}; // null until asked
};

}
