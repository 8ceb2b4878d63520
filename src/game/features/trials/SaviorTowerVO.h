#pragma once
#include "game/mirror/ranks/FloorRecordsVO.h"
#include "game/mirror/state/RewardCells.h"

namespace game::tables
{
struct TBLPropMobTypeVO;
struct TBLSaviorTowerVO;
}

namespace game::trials
{

// One floor of the savior tower, with its boss and rewards. Announces TYPE_FIRST_BLOOD when its first kill has a new holder.
class SaviorTowerVO : public ranks::FloorRecordsVO
{
public:
    explicit SaviorTowerVO(const tables::TBLSaviorTowerVO& row);

    const tables::TBLSaviorTowerVO& tbl;
    const tables::Found<tables::TBLPropMobTypeVO> tblMob;
    const RewardCells firstBloodItem, personItem; // for the server's first kill, and for everybody's own
    const RewardCells daily;

protected:
    void changed(int) override { FloorRecordsVO::changed(VOSignal::TYPE_FIRST_BLOOD); }
};

}
