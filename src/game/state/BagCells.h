#pragma once
#include "game/state/BagVO.h"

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
    BagVO* getItemCoin(); // silver

    BagVO* fill(const engine::Record& record);                  // a free cell of the record's type, or a new one; null for a useless record
    void changeItem(BagVO& cell, std::shared_ptr<ItemVO> item); // another item may be of another type
    void each(auto&& call) const
    {
        for (const auto& cell : _cells) call(*cell);
    }

private:
    BagVO* freeCell(int typeId);

    std::unordered_map<int, std::vector<BagVO*>> _byType;
    std::vector<std::unique_ptr<BagVO>> _cells;
};

}
