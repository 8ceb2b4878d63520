#include "game/mirror/state/BagCells.h"

namespace game
{

using engine::Record;

BagVO* BagCells::getItemsByTypeId(int typeId)
{
    if (typeId < 1) return nullptr;
    std::vector<BagVO*>& cells = _byType[typeId];
    for (BagVO* cell : cells)
        if (cell->exist()) return cell;
    if (typeId != ItemType::SLIVER_COIN && typeId != ItemType::DIAMONDS) return freeCell(typeId);
    _currencies.push_back(typeId == ItemType::DIAMONDS ? getDiaBagVO() : getCoinBagVO());
    return cells.emplace_back(_currencies.back().get());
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
    return found == _byItem.end() || found->second->itemId() != itemId ? nullptr : found->second;
}

BagVO* BagCells::fill(const Record& record)
{
    const int typeId = record["typeId"].integer();
    if (typeId < 1) return nullptr;
    BagVO* cell = getItem(record["itemId"].number()); // told of once more
    if (cell && cell->typeId() != typeId) changeItem(*cell, nullptr);
    const bool arrives = !cell || cell->empty();
    if (arrives) cell = freeCell(typeId);
    cell->parse(record);
    if (cell->empty()) return nullptr;
    if (cell->itemId() > 0) _byItem[cell->itemId()] = cell;
    if (arrives) cell->changeItem(cell->share()); // parsing tells of the count alone, and before the item is whole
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
    if (getItem(cell.itemId()) == &cell) _byItem.erase(cell.itemId());
    if (item && item->itemId > 0) _byItem[item->itemId] = &cell;
    const int typeId = item ? item->typeId : cell.typeId();
    if (item ? typeId != cell.typeId() : cell.exist()) { // the one emptied last is refilled first: screens have followed it last
        std::erase(_byType[cell.typeId()], &cell);
        _byType[typeId].push_back(&cell);
    }
    cell.changeItem(std::move(item));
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
    cells.back()->setTypeId(typeId);
    return cells.back();
}

}
