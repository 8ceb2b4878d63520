/*
 * Turns pairs of item type and count into owned cells; equal types get separate cells, so gains()
 * can list the same name twice.
 */
#include "game/mirror/state/RewardCells.h"

namespace game
{

using engine::Record;

void RewardCells::add(int typeId, int count)
{
    if (!typeId) return;
    BagVO& cell = *_cells.emplace_back(std::make_unique<BagVO>());
    cell.setTypeId(typeId);
    cell.setItemCount(count);
}

Record RewardCells::gains() const
{
    Record list = Record::list();
    for (const auto& cell : _cells)
        if (cell->tbl) list.add(Record::map({{"name", std::string(cell->tbl->getName())}, {"itemCount", cell->itemCount()}}));
    return list;
}

}
