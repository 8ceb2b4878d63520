#pragma once
#include "game/mirror/state/RewardCells.h"
#include "game/services/tables/RewardTables.h"

namespace game::lottery
{

// One prize of the turntable or the deep sea, and how much of it the last purchase has won.
struct TreasureVO {
    const tables::TBLTreasureBoxVO* tbl;
    RewardCells shown;
    struct {
        std::string name;
        int64_t itemCount = 0;
    } result = {};
};
using Prizes = std::vector<TreasureVO>;

}
