#pragma once
#include "game/mirror/state/BagVO.h"

namespace game
{

// What a table row gives, as cells that slots can show: one for each item column that is not 0, in the order of the columns.
//
//   RewardCells reward{row->itemId, row->itemNum};
class RewardCells
{
public:
    RewardCells() = default;
    RewardCells(int typeId, int count) { add(typeId, count); }
    template<int FIRST, int LAST>
    RewardCells(const tables::Ints<FIRST, LAST>& typeIds, const tables::Ints<FIRST, LAST>& counts, int from = FIRST)
    {
        for (int column = from; column <= LAST; ++column) add(typeIds[column], counts[column]);
    }

    void add(int typeId, int count); // ignored if the type is 0
    size_t size() const { return _cells.size(); }
    bool empty() const { return _cells.empty(); }
    BagVO* at(size_t place) const { return place < size() ? _cells[place].get() : nullptr; }
    engine::Record gains() const; // a list for FlyWordModel::flyGetItem(); items that the tables lack are left out

private:
    std::vector<std::unique_ptr<BagVO>> _cells;
};

}
