#pragma once
#include "game/mirror/state/BagVO.h"

namespace game
{
class BagCells;
}
namespace game::tables
{
struct TBLItemExchangeVO;
}

namespace game::shop
{

// One offer of the exchange shop. It announces every change of its two items, of today's exchanges and of their limit.
class ExchangeShopCellVO : public VOBase
{
public:
    static constexpr int MOST = 99;

    ExchangeShopCellVO(const tables::TBLItemExchangeVO& row, BagCells& cells);

    const tables::Found<tables::TBLItemExchangeVO> tbl;
    Child<BagVO> srcItem{this, VOSignal::TYPE_ITEM_CHANGE}, destItem{this, VOSignal::TYPE_ITEM_CHANGE}; // never null
    Field<int> useCount{this, VOSignal::TYPE_EXCHANGE_SHOP_USE_COUNT};
    Field<int> limit{this, VOSignal::TYPE_VIP}; // exchanges a day, by VIP level; 0 or less: unlimited

    int getCanExchangeCount() const; // how many the player's items pay for
    int highestCount() const;        // the most that the player may choose at once; 0 or less counts as 1
};

}
