#pragma once
#include "game/mirror/state/BagVO.h"

namespace game::battle
{

// What the idle farm has earned in a quick run, or while the player was away.
class FarmGainsVO : public VOBase
{
public:
    double exp = 0, coin = 0;
    std::array<int, 3> arrKillNums{};            // ordinary monsters, elites, chiefs
    std::vector<std::unique_ptr<BagVO>> arrItem; // of all records since the last clear()

    void parser(const engine::Record& record);
    void clear();
};

}
