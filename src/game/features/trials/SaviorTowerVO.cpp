/*
 * Builds a tower floor from its table row, pairing the row's item ids with their counts.
 */
#include "game/features/trials/SaviorTowerVO.h"

#include "game/services/core/InstType.h"
#include "game/services/tables/InstanceTables.h"

namespace game::trials
{

// Keeps a reference to the row, which must therefore outlive the floor.
SaviorTowerVO::SaviorTowerVO(const tables::TBLSaviorTowerVO& row)
    : FloorRecordsVO(InstType::SAVIOR_TOWER_ID, row.id),
      tbl(row),
      tblMob(engine::Injector::current().get<tables::StcPropMobTypeModel>().getTBLVO(row.mobType)),
      firstBloodItem(row.serversFdId[0], row.serversFdNum[0]),
      personItem(row.fdId[0], row.fdNum[0]),
      daily(row.farmId, row.farmNum)
{
}

}
