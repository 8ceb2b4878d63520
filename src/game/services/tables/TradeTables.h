#pragma once
#include "game/services/tables/Table.h"

// Where items come from, and what composing, refreshing, refining, exchanging and buying cost.
namespace game::tables
{

#define FOUR_NEEDED_ITEMS                                                                                                                  \
    needItem1TypeId, needItem2TypeId, needItem3TypeId, needItem4TypeId, needItem1Num, needItem2Num, needItem3Num, needItem4Num

// How an item is obtained. canBuy: 0 not sold, 1 for silver coins, 2 for diamonds.
COLUMNS(ItemSourceColumns, int id, itemId, itemBaseNum, priceGold, priceCoin, canBuy, toUse; Ints<1, 4> otherWay;);
struct TBLItemSourceVO : Row<ItemSourceColumns> {
};
struct StcItemSourceModel : Table<TBLItemSourceVO, &TBLItemSourceVO::id> {
    StcItemSourceModel() : Table("ItemSource.json") {}
    Found<TBLItemSourceVO> getItemVO(Id itemType) { return getItem(itemType); }
};

COLUMNS(ItemComposeColumns, int id, tabs, showItemId, itemDropIndex, needCoin, needBag, needTotalQuality; Ints<1, 5> itemId, itemNum;);
struct TBLItemComposeVO : Row<ItemComposeColumns> {
};
class StcItemComposeModel : public Table<TBLItemComposeVO, &TBLItemComposeVO::id>
{
public:
    StcItemComposeModel() : Table("ItemCompose.json") {}
    std::span<const TBLItemComposeVO> getAllItem() { return rows(); }
    const std::vector<const TBLItemComposeVO*>& getItemsByTab(Id tab) { return _byTab.find(rows(), tab); } // 98 has the runes

private:
    Groups<TBLItemComposeVO, &TBLItemComposeVO::tabs> _byTab;
};

// What it costs to reroll the additional attributes of a piece of equipment while lockPropCount of them are locked.
COLUMNS(ItemRefreshColumns, int id, quality, lockPropCount, costCoin, FOUR_NEEDED_ITEMS;);
struct TBLItemRefreshVO : Row<ItemRefreshColumns> {
};
struct StcItemRefreshModel : Table<TBLItemRefreshVO, &TBLItemRefreshVO::quality, &TBLItemRefreshVO::lockPropCount> {
    StcItemRefreshModel() : Table("ItemRefresh.json") {}
    Found<TBLItemRefreshVO> getItem(Id quality, Id lockCount = 0) { return Table::getItem(quality, lockCount); }
};

// What it costs to raise one additional attribute. basePercent is the share of its range that one step covers.
COLUMNS(ItemRefineColumns, int id, quality, costCoin, FOUR_NEEDED_ITEMS; double basePercent;);
struct TBLItemRefineVO : Row<ItemRefineColumns> {
};
struct StcItemRefineModel : Table<TBLItemRefineVO, &TBLItemRefineVO::quality> {
    StcItemRefineModel() : Table("ItemRefine.json") {}
};

// An offer of the exchange shop. exchangeType is its tab.
COLUMNS(ItemExchangeColumns, int id, sortId, exchangeType, openTime, showToken, srcItemId, srcItemNum, destItemId, destItemNum, vipLimit,
        showVip;
        Ints<0, 20> dayLimitVip; Text showTabs, showRegion;);
struct TBLItemExchangeVO : Row<ItemExchangeColumns> {
    bool getCanShowTab() const; // the exchange shop shows a tab if this is true for one of its offers
};
struct StcItemExchangeModel : Table<TBLItemExchangeVO, &TBLItemExchangeVO::id> {
    StcItemExchangeModel() : Table("ItemExchange.json") {}
    Found<TBLItemExchangeVO> getItems(Id id) { return getItem(id); }
    std::span<const TBLItemExchangeVO> getAllItems() { return rows(); }
};

// What the n-th purchase of a day costs and brings. ChestMidas: silver coins; ChestSP: skill points.
COLUMNS(ChestMidasColumns, int id, costGold, coin; double bangRate, bangRate2X, bangRate3X, bangRate10X;);
struct TBLChestMidasVO : Row<ChestMidasColumns> {
};
struct StcChestMidasModel : Table<TBLChestMidasVO, &TBLChestMidasVO::id> {
    StcChestMidasModel() : Table("ChestMidas.json") {}
};
COLUMNS(ChestSPColumns, int id, costGold, sp; double bangRate, bangRate2X, bangRate3X, bangRate5X, bangRate10X;);
struct TBLChestSPVO : Row<ChestSPColumns> {
};
struct StcChestSPModel : Table<TBLChestSPVO, &TBLChestSPVO::id> {
    StcChestSPModel() : Table("ChestSP.json") {}
};

}
