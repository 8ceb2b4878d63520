/*
 * Hands out bag cells by item type, reusing an empty cell before making a new one. Cells are added
 * but never removed here, so pointers given out stay good.
 */
#include "game/state/BagCells.h"

namespace game
{

BagVO* BagCells::getItemsByTypeId(int typeId)
{
    // Returns before _byType[typeId], which would insert an entry for the useless id.
    if (typeId < 1) return nullptr;
    for (BagVO* cell : _byType[typeId])
        if (cell->exist()) return cell;
    return freeCell(typeId);
}

BagVO* BagCells::getItemCoin()
{
    return getItemsByTypeId(ItemType::SLIVER_COIN);
}

BagVO* BagCells::fill(const engine::Record& record)
{
    const int typeId = record["typeId"].integer();
    BagVO* cell = typeId > 0 ? freeCell(typeId) : nullptr;
    if (cell) cell->parse(record);
    return cell && cell->exist() ? cell : nullptr;
}

void BagCells::changeItem(BagVO& cell, std::shared_ptr<ItemVO> item)
{
    if (item && item->typeId != cell.typeId()) {
        // Must run before the cell takes the new item, while typeId() still names the old list. A
        // null item leaves the cell in its list.
        std::erase(_byType[cell.typeId()], &cell);
        _byType[item->typeId].push_back(&cell);
    }
    cell.changeItem(std::move(item));
}

BagVO* BagCells::freeCell(int typeId)
{
    std::vector<BagVO*>& cells = _byType[typeId];
    for (BagVO* cell : cells)
        if (cell->empty()) return cell;
    // The cell is allocated on its own, so the raw pointers in _byType survive when _cells grows.
    _cells.push_back(std::make_unique<BagVO>());
    cells.push_back(_cells.back().get());
    cells.back()->setTypeId(typeId);
    return cells.back();
}

}
