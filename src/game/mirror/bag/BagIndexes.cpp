/*
 * Keeps the bag's cells of one kind in a map and follows each of them through its signal from
 * addItem() until it is empty. Arrivals and changes are passed on through the index's own signal.
 * The equipment index also finds the best wearable item for each slot.
 */
#include "game/mirror/bag/BagIndexes.h"

namespace game::bag
{

void BagIndex::addItem(BagVO& cell)
{
    cell.signal.add(this, &BagIndex::onCell);
    dicBagVO[cell.key] = &cell;
    signal.dispatch(_added, &cell);
}

void BagIndex::onCell(int code, const engine::Payload& payload)
{
    if (code != VOSignal::TYPE_BAG_ITEM_CHANGE) return;
    BagVO* cell = payload.as<BagVO>();
    if (cell->empty()) {
        // The handler goes together with the entry, since addItem() connects it again when the
        // cell is added another time.
        cell->signal.remove(this, &BagIndex::onCell);
        dicBagVO.erase(cell->key);
    }
    signal.dispatch(_removed, cell); // also if the cell now holds another item
}

bool BagPlayerItems::canWear(const BagVO& cell, int profession, int level)
{
    // A profession of 0 in the table means that every profession can wear the item.
    const int owner = cell.tbl->getProfession();
    return cell.exist() && (!owner || owner == profession) && cell.level() <= level;
}

void BagPlayerItems::recalculation(const BagVO& slot) const
{
    // A copy, because a handler of this signal could change the index during the loop.
    const auto cells = dicBagVO;
    for (const auto& [key, cell] : cells)
        if (cell->equipPos == slot.equipPos) cell->signal.dispatch(VOSignal::TYPE_BAG_ITEM_RE_RATING, cell);
}

BagPlayerItems::BySlot BagPlayerItems::getBagVOByGearScore(int profession, int level) const
{
    BySlot best{};
    for (const auto& [key, cell] : dicBagVO) {
        // The slot number becomes an array index below, so values outside 1 to 12 are skipped.
        if (cell->equipPos < 1 || cell->equipPos >= int(best.size()) || !canWear(*cell, profession, level)) continue;
        BagVO*& leader = best[size_t(cell->equipPos)];
        // A tie keeps the cell with the lower key, and an item with a score of 0 is not chosen
        // even for a free slot.
        if (cell->gearScore() > (leader ? leader->gearScore() : 0)) leader = cell;
    }
    return best;
}

void BagRuneItems::onCell(int code, const engine::Payload& payload)
{
    if (code == VOSignal::TYPE_ITEM_COUNT) signal.dispatch(VOSignal::TYPE_RUNE_ITEM_COUNT_CHANGE, payload);
    BagIndex::onCell(code, payload);
}

}
