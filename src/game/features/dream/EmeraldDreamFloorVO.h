#pragma once
#include "game/mirror/ranks/FloorRecordsVO.h"
#include "game/mirror/state/RewardCells.h"

namespace game::tables
{
struct TBLEmeraldDreamVO;
struct TBLPropMobTypeVO;
class StcPropMobTypeModel;
}

namespace game::dream
{

// One floor of a dream: its monsters, and what it gives.
class EmeraldDreamFloorVO : public ranks::FloorRecordsVO
{
public:
    EmeraldDreamFloorVO(const tables::TBLEmeraldDreamVO& row, tables::StcPropMobTypeModel& monsters);

    const tables::TBLEmeraldDreamVO& tbl;
    std::array<tables::Found<tables::TBLPropMobTypeVO>, 5> tblMonsters;

    // The first item of each reward: for the server's first kill, for the player's, for a sweep, and for a sweep of all floors up to here.
    const RewardCells svrFirstBloodItem, personFirstBloodItem, farmItem, farmCumulativeItem;
};

}
