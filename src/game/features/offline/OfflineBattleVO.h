#pragma once
#include "game/mirror/state/BagVO.h"

namespace game::offline
{

// What the idle farm has earned while the player was away.
class OfflineBattleVO : public VOBase
{
public:
    double exp = 0, coin = 0;
    int mapId = 0, farmCount = 0;                // battles
    std::array<int, 3> arrKillNums{};            // ordinary monsters, elites, chiefs
    std::vector<std::unique_ptr<BagVO>> arrItem; // of all records

    void parser(const engine::Record& record);
};

}
