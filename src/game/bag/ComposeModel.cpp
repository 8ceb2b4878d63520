/*
 * Keeps one object per recipe row and tracks whether the bag holds enough of its materials.
 * ComposeModel builds the objects from the table at the first lookup; from then on a recipe hears
 * its materials' signals, checks again and tells its own listeners.
 */
#include "game/bag/ComposeModel.h"

#include "game/state/BagCells.h"
#include "game/tables/TradeTables.h"

namespace game::bag
{

ComposeVO::ComposeVO(const tables::TBLItemComposeVO& row, BagCells& cells)
    : tbl(&row),
      _items{Child<BagVO>{this, &ComposeVO::onMaterial},
             {this, &ComposeVO::onMaterial},
             {this, &ComposeVO::onMaterial},
             {this, &ComposeVO::onMaterial},
             {this, &ComposeVO::onMaterial}}
{
    // Table slots count from 1: itemId[1] fills _items[0], and itemId[5] fills _items[4].
    for (int slot = 1; Child<BagVO> & item : _items) item = cells.getItemsByTypeId(row.itemId[slot++]);
    check();
}

void ComposeVO::check()
{
    _canCompose = true;
    for (int slot = 1; const Child<BagVO>& item : _items) {
        const int need = tbl->itemNum[slot++];
        // One short material is enough: 2 held where 3 are needed rules the recipe out.
        if (item && item->itemCount() < need) _canCompose = false;
    }
}

void ComposeVO::onMaterial(int code)
{
    if (code != VOSignal::TYPE_ITEM_COUNT && code != VOSignal::TYPE_BAG_ITEM_CHANGE) return;
    // Comes before the signals, so that their listeners read the new canCompose().
    check();
    changed(_canCompose ? VOSignal::TYPE_COMPOSE_CAN_COMPOSE : VOSignal::TYPE_COMPOSE_NOT_COMPOSE);
    changed(VOSignal::TYPE_ITEM_CHANGE);
}

ComposeVO* ComposeModel::getComposeByID(int id)
{
    if (_recipes.empty())
        for (const tables::TBLItemComposeVO& row : _rows->getAllItem()) _recipes[row.id] = std::make_unique<ComposeVO>(row, *_cells);
    const auto found = _recipes.find(id);
    return found == _recipes.end() ? nullptr : found->second.get();
}

}
