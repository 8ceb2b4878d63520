#pragma once
#include "game/mirror/state/BagVO.h"

#include <unordered_map>

namespace game
{

// The cells of the bag, which fills and empties them through here, and one more for each item type that is asked for. That one
// shares the item of the first stack, and of the next when that is used up: prices, materials and recipes hold it while stacks come
// and go, also across logins. All cells live as long as the program.
class BagCells
{
public:
    BagVO* getItemsByTypeId(int typeId); // always the same one, with an item or without; null for an id below 1
    BagVO* getItem(double itemId) const; // the bag's cell that holds it, or null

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
    void showStack(int typeId); // in the shared cell: as it is, while that stack is there

    std::unordered_map<int, std::unique_ptr<BagVO>> _shared; // by type
    std::unordered_map<int, std::vector<BagVO*>> _byType;    // the bag's
    std::unordered_map<double, BagVO*> _byItem;
    std::vector<std::unique_ptr<BagVO>> _cells;
};

}
