#pragma once
#include "game/mirror/battle/FarmGainsVO.h"

namespace game::offline
{

// What the idle farm has earned while the player was away.
class OfflineBattleVO : public battle::FarmGainsVO
{
public:
    int mapId = 0, farmCount = 0; // the map, and how many battles were fought

    void parser(const engine::Record& record);
};

}
