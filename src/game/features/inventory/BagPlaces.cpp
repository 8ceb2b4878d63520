/*
 * Keeps a list of cells in which a leaving item turns into null and a new one fills the gap.
 */
#include "game/features/inventory/BagPlaces.h"

#include "game/mirror/state/BagVO.h"

namespace game::inventory
{

void BagPlaces::add(BagVO& cell, int capacity)
{
    if (std::ranges::count(_places, &cell)) return; // it kept its place while it was empty
    auto place = std::ranges::find(_places, nullptr);
    if (place == _places.end() && std::ssize(_places) < capacity) return _places.push_back(&cell);
    // No null is left at this point, so empty() can be called on each cell. If none is empty
    // either, the new cell is not listed.
    if (place == _places.end()) place = std::ranges::find_if(_places, &BagVO::empty);
    if (place != _places.end()) *place = &cell;
}

void BagPlaces::remove(const BagVO* cell)
{
    std::ranges::replace(_places, cell, nullptr);
}

BagPlaces::Cells BagPlaces::ofTab(int tab) const
{
    static constexpr int KINDS[] = {ItemType::ITEM_TYPE_PLAYER, ItemType::ITEM_TYPE_HERO, ItemType::ITEM_TYPE_CONSUME,
                                    ItemType::ITEM_TYPE_RUNE};
    Cells cells;
    for (BagVO* cell : _places)
        if (cell && (tab < 1 || (cell->exist() && cell->type() == KINDS[tab - 1]))) cells.push_back(cell);
    return cells;
}

int BagPlaces::freeOf(int capacity) const
{
    // With a capacity of 50 and 22 places, 2 of them null, 30 are free; a bag over its capacity
    // gives 0.
    return std::max(capacity - int(std::ssize(_places) - std::ranges::count(_places, nullptr)), 0);
}

}
