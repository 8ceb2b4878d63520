/*
 * Keeps the bag's cells, finds them by item id or type, and lets one shared cell per type mirror a
 * stack. Items come in through fill() and move or leave through changeItem(). Both update the
 * indexes first and call showStack() last, since that picks the stack from the finished lists. An
 * emptied cell stays in its type's list for freeCell() to use again, so pointers to cells remain
 * valid.
 */
#include "game/mirror/state/BagCells.h"

namespace game
{

using engine::Record;

BagVO* BagCells::getItemsByTypeId(int typeId)
{
    if (typeId < 1) return nullptr;
    std::unique_ptr<BagVO>& cell = _shared[typeId];
    if (cell) return cell.get();
    cell = typeId == ItemType::DIAMONDS ? getDiaBagVO() : typeId == ItemType::SLIVER_COIN ? getCoinBagVO() : std::make_unique<BagVO>();
    // The cell must be in _shared before showStack() runs, as that looks it up there.
    cell->setTypeId(typeId);
    showStack(typeId);
    return cell.get();
}

void BagCells::showStack(int typeId)
{
    const auto shared = _shared.find(typeId);
    if (shared == _shared.end() || typeId == ItemType::DIAMONDS || typeId == ItemType::SLIVER_COIN) return;
    BagVO& shown = *shared->second;
    std::shared_ptr<ItemVO> next;
    for (const BagVO* stack : _byType[typeId]) {
        if (stack->empty()) continue;
        // The stack on show is still in the bag, so the shared cell keeps it and nothing is
        // announced.
        if (stack->item() == shown.item()) return;
        if (!next) next = stack->share();
    }
    // If stack A is used up and B remains, B is shown. With no stack left the shared cell is
    // emptied once; if it was empty already, nobody is told.
    if (next || shown.exist()) shown.changeItem(std::move(next));
}

std::unique_ptr<BagVO> BagCells::currency(int typeId, const char* name)
{
    auto cell = std::make_unique<BagVO>();
    cell->parse(Record::map({{"entityType", int(EntityVO::ITEM)},
                             {"name", name},
                             {"userId", "0"},
                             {"quality", 1},
                             {"type", int(ItemType::ITEM_TYPE_CONSUME)},
                             {"typeId", typeId}}));
    return cell;
}

BagVO* BagCells::getItem(double itemId) const
{
    const auto found = _byItem.find(itemId);
    // An entry counts only while its cell still has that id, so a leftover one gives null.
    return found == _byItem.end() || found->second->itemId() != itemId ? nullptr : found->second;
}

BagVO* BagCells::fill(const Record& record)
{
    const int typeId = record["typeId"].integer();
    if (typeId < 1) return nullptr;
    BagVO* cell = getItem(record["itemId"].number()); // the server may send an item again
    // Lists are kept by type, so an item that changes type gives up its old cell and arrives in
    // another one below.
    if (cell && cell->typeId() != typeId) changeItem(*cell, nullptr);
    const bool arrives = !cell || cell->empty();
    if (arrives) cell = freeCell(typeId);
    cell->parse(record);
    // parse() skips a record of unknown kind. The cell then stays empty in its list, ready for the
    // next item.
    if (cell->empty()) return nullptr;
    if (cell->itemId() > 0) _byItem[cell->itemId()] = cell;
    if (arrives) cell->changeItem(cell->share()); // parse() does not announce the new item; now it is complete
    showStack(typeId);
    return cell;
}

BagVO* BagCells::fill(std::shared_ptr<ItemVO> item)
{
    BagVO* cell = freeCell(item->typeId);
    changeItem(*cell, std::move(item));
    return cell;
}

void BagCells::changeItem(BagVO& cell, std::shared_ptr<ItemVO> item)
{
    // Only the cell's own entry is erased. If an item was first put into cell B and its old cell A
    // is emptied afterwards, the entry already names B and must stay.
    if (getItem(cell.itemId()) == &cell) _byItem.erase(cell.itemId());
    if (item && item->itemId > 0) _byItem[item->itemId] = &cell;
    const int former = cell.typeId(), typeId = item ? item->typeId : former;
    const bool emptied = !item && cell.exist();
    if (emptied || typeId != former) { // moves the cell to the end of its list, as freeCell() takes the one that was emptied last
        std::erase(_byType[former], &cell);
        _byType[typeId].push_back(&cell);
    }
    cell.changeItem(std::move(item));
    // A change of type affects two shared cells: the former type may have lost its stack, and the
    // new one may have gained its first.
    showStack(former);
    showStack(typeId);
}

std::vector<BagVO*> BagCells::held() const
{
    std::vector<BagVO*> cells;
    for (const auto& cell : _cells)
        if (cell->exist()) cells.push_back(cell.get());
    return cells;
}

BagVO* BagCells::freeCell(int typeId)
{
    std::vector<BagVO*>& cells = _byType[typeId];
    if (const auto spare = std::find_if(cells.rbegin(), cells.rend(), [](BagVO* cell) { return cell->empty(); }); spare != cells.rend())
        return *spare;
    _cells.push_back(std::make_unique<BagVO>());
    cells.push_back(_cells.back().get());
    // Gives the new cell its table row even before an item is put in.
    cells.back()->setTypeId(typeId);
    return cells.back();
}

}
