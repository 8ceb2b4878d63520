#include "game/features/dream/EmeraldDreamFloorVO.h"

#include "game/services/tables/InstanceTables.h"

namespace game::dream
{

// For each reward, the table has the item's id in column 1 and the count in column 0.
EmeraldDreamFloorVO::EmeraldDreamFloorVO(const tables::TBLEmeraldDreamVO& row, tables::StcPropMobTypeModel& monsters)
    : FloorRecordsVO(row.fightMode, row.fightLevel),
      tbl(row),
      svrFirstBloodItem(row.serversFdId[1], row.serversFdNum[0]),
      personFirstBloodItem(row.fdId[1], row.fdNum[0]),
      farmItem(row.farmId[1], row.farmNum[0]),
      farmCumulativeItem(row.farmId[1], row.totalPrizeNum[0])
{
    for (size_t i = 0; i < tblMonsters.size(); ++i) tblMonsters[i] = monsters.getTBLVO(row.mobId[int(i) + 1]);
}

}
