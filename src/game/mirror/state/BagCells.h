#pragma once
#include "game/mirror/state/BagVO.h"

#include <unordered_map>

namespace game
{

// The cells of the bag, and one shared cell for each item type that is asked for. A shared cell shows the item of the first stack, and
// another stack when that is used up: prices, materials and recipes hold it while stacks come and go, also across logins. All cells live as
// long as the program.
class BagCells
{
public:
    BagVO* getItemsByTypeId(int typeId); // the type's shared cell, even if the player has no such item; null for an id below 1
    BagVO* getItem(double itemId) const; // the bag's cell that holds it, or null

    // Silver and diamonds, to show a price: the first two return the shared cell, the last two make a new one.
    BagVO* getItemCoin() { return getItemsByTypeId(ItemType::SLIVER_COIN); }
    BagVO* getItemDia() { return getItemsByTypeId(ItemType::DIAMONDS); }
    static std::unique_ptr<BagVO> getCoinBagVO() { return currency(ItemType::SLIVER_COIN, "银币"); }
    static std::unique_ptr<BagVO> getDiaBagVO() { return currency(ItemType::DIAMONDS, "钻石"); }

    BagVO* fill(const engine::Record& record); // the item's own cell, else an empty or new one; null if the record names no known type
    BagVO* fill(std::shared_ptr<ItemVO> item);
    void changeItem(BagVO& cell, std::shared_ptr<ItemVO> item); // null empties the cell; the new item may be of another type
    std::vector<BagVO*> held() const;                           // the bag's cells that hold an item

private:
    static std::unique_ptr<BagVO> currency(int typeId, const char* name);
    BagVO* freeCell(int typeId);
    void showStack(int typeId); // gives the type's shared cell another stack if its own is gone

    std::unordered_map<int, std::unique_ptr<BagVO>> _shared; // by type
    std::unordered_map<int, std::vector<BagVO*>> _byType;    // the bag's cells, the empty ones too
    std::unordered_map<double, BagVO*> _byItem;
    std::vector<std::unique_ptr<BagVO>> _cells;
};

}
