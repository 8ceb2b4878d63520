/*
 * Links a table row to the bag's entries for its two items, and works out how many exchanges are
 * possible.
 */
#include "game/features/shop/ExchangeShopCellVO.h"

#include "game/mirror/state/BagCells.h"
#include "game/services/tables/TradeTables.h"

namespace game::shop
{

ExchangeShopCellVO::ExchangeShopCellVO(const tables::TBLItemExchangeVO& row, BagCells& cells) : tbl(&row)
{
    srcItem = cells.getItemsByTypeId(row.srcItemId);
    destItem = cells.getItemsByTypeId(row.destItemId);
}

int ExchangeShopCellVO::getCanExchangeCount() const
{
    // Rounds down: 7 items at 3 each pay for 2. The test avoids a division by zero.
    return tbl->srcItemNum > 0 ? srcItem->itemCount() / tbl->srcItemNum : 0;
}

int ExchangeShopCellVO::highestCount() const
{
    // With items for 7, a limit of 5 and 4 used, this gives 1.
    return std::min({MOST, getCanExchangeCount(), limit() <= 0 ? MOST : limit() - useCount()});
}

}
