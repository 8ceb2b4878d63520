#pragma once
#include "game/mirror/state/BagVO.h"

#include <map>

namespace game::bag
{

// The cells of the bag that hold one kind of item. A cell leaves when it has become empty.
class BagIndex : public VOBase
{
public:
    std::map<int, BagVO*> dicBagVO; // by the key of the cell

    void addItem(BagVO& cell);

protected:
    BagIndex(VOSignal::Code added, VOSignal::Code removed) : _added(added), _removed(removed) {}
    virtual void onCell(int code, const engine::Payload& payload);

private:
    const VOSignal::Code _added, _removed;
};

// Equipment of the player's professions.
class BagPlayerItems : public BagIndex
{
public:
    using BySlot = std::array<BagVO*, 13>; // slots 1 to 12; null where there is nothing

    BagPlayerItems() : BagIndex(VOSignal::TYPE_PLAYER_EQUIPMENT_ADD_ONE, VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE) {}
    void recalculation(const BagVO& slot) const;                 // asks screens to compare the bag's items with what is now worn there
    BySlot getBagVOByGearScore(int profession, int level) const; // for each slot the best that this profession can wear at this level

    static bool canWear(const BagVO& cell, int profession, int level);
};

class BagRuneItems : public BagIndex
{
public:
    BagRuneItems() : BagIndex(VOSignal::TYPE_RUNE_ITEM_ADD_ONE, VOSignal::TYPE_RUNE_ITEM_REMOVE_ONE) {}

protected:
    void onCell(int code, const engine::Payload& payload) override;
};

}
