#pragma once
#include "game/mirror/state/RewardCells.h"
#include "game/services/tables/RewardTables.h"

namespace game::gifts
{

// One welfare gift, and whether the player has claimed it.
class GiftVO : public VOBase
{
public:
    static constexpr int UNKNOWN = -1;

    explicit GiftVO(tables::Found<tables::TBLGiftVO> row) : tbl(row), reward(row->itemId, row->itemNum) {}

    const tables::Found<tables::TBLGiftVO> tbl;
    const RewardCells reward;
    Field<int> stat{this, VOSignal::TYPE_GIFT_STATE_CHANGE, UNKNOWN}; // 0: not claimed yet; any other but UNKNOWN: claimed
    int useCount = 0, maxUseCount = 0;

    int getItemNum() const { return int(reward.size()); } // the free cells of the bag that a claim needs

protected:
    void keys(Keys& k) override { k("isGetted", stat)("useCount", useCount)("maxUseCount", maxUseCount); }
};

}
