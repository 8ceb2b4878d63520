/*
 * Resolves item ids to rows of the four item tables and stores the results in the mutable fields
 * of gift and chapter rows.
 */
#include "game/services/tables/STCDataGet.h"

#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/RewardTables.h"

namespace game::tables
{

// Id 0 means an empty slot. The first table with a match wins, so the order matters if an id is in
// two tables.
Found<TBLVO> STCDataGet::getItemByID(int itemType)
{
    if (itemType == 0) return nullptr;
    if (const auto row = _playerItems->getItem(itemType)) return row;
    if (const auto row = _heroItems->getItem(itemType)) return row;
    if (const auto row = _consumables->getItem(itemType)) return row;
    return _runes->getItem(itemType);
}

void STCDataGet::addTBLGiftItem(const TBLGiftVO& gift)
{
    if (std::exchange(gift.isInited, true)) return;
    for (int slot = 1; slot <= TBLGiftVO::itemIndexCount && gift.itemId[slot] != 0; ++slot)
        gift.vecItemVO.push_back({gift.itemId[slot], gift.itemNum[slot], getItemByID(gift.itemId[slot])});
}

// Stops at the first empty slot. itemId counts from 1 but cells from 0, hence n - 1.
void STCDataGet::addTBLHellCircleVO(const TBLInsHellCircleVO& chapter)
{
    if (std::exchange(chapter.inited, true)) return;
    for (int n = 1; n <= 4 && chapter.itemId[n] != 0; ++n) chapter.itemVO.cells[n - 1] = getItemByID(chapter.itemId[n]);
}

}
