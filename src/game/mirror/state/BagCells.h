#pragma once
#include "game/mirror/state/BagVO.h"

#include <unordered_map>

namespace game
{

// The cells of the bag by item type. A cell lives as long as the program: prices, materials and recipes hold it while its item
// comes and goes, also across logins. The bag fills and empties cells through here.
class BagCells
{
public:
    // The first cell with such an item; where there is none, the one that will take the next. Null for an id below 1.
    BagVO* getItemsByTypeId(int typeId);
    BagVO* getItem(double itemId) const; // the cell that holds it, or null

    // The currencies have a cell each: icon and name of a price. The others are new ones, for a reward that shows its amount.
    BagVO* getItemCoin() { return getItemsByTypeId(ItemType::SLIVER_COIN); }
    BagVO* getItemDia() { return getItemsByTypeId(ItemType::DIAMONDS); }
    static std::unique_ptr<BagVO> getCoinBagVO() { return currency(ItemType::SLIVER_COIN, "银币"); }
    static std::unique_ptr<BagVO> getDiaBagVO() { return currency(ItemType::DIAMONDS, "钻石"); }

    BagVO* fill(const engine::Record& record); // a free cell of the record's type, or a new one; null for a useless record
    BagVO* fill(std::shared_ptr<ItemVO> item);
    void changeItem(BagVO& cell, std::shared_ptr<ItemVO> item); // another item may be of another type
    std::vector<BagVO*> held() const;                           // the cells with an item, without the currencies

private:
    static std::unique_ptr<BagVO> currency(int typeId, const char* name);
    BagVO* freeCell(int typeId);

    std::unordered_map<int, std::vector<BagVO*>> _byType;
    std::unordered_map<double, BagVO*> _byItem;
    std::vector<std::unique_ptr<BagVO>> _cells, _currencies;
};

}
