#pragma once
#include "game/mirror/state/ItemVO.h"
#include "game/services/core/ObjectPool.h"

namespace game
{

// One cell of the bag, or of worn equipment. It outlives its item: an empty cell still stands for an item type, with the type's table row
// and a count of its own. So it can show a price or a material of which the player has none.
class BagVO : public VOBase
{
public:
    BagVO();

    const int key; // unique to this cell
    tables::Found<tables::TBLVO> tbl;
    int equipPos = 0;
    Borrowed tips;                   // the texts that its tip showed last
    engine::Weak<BagVO> compareItem; // what item tips compare it with: the worn equipment of the same slot
    double addExpValue = 0;          // experience that one unit gives to a hero

    ItemVO* item() const { return _item.get(); }
    std::shared_ptr<ItemVO> share() const { return _item; } // to move the item to another cell
    bool exist() const { return item(); }
    bool empty() const { return !item(); }
    int typeId() const { return _typeId; }
    void setTypeId(int typeId); // also finds the table row, if the cell has none yet
    int itemCount() const { return _item ? _item->itemCount() : _itemCount; }
    void setItemCount(int count);
    int quality() const { return _item ? _item->quality : _quality; }
    double itemId() const { return _item ? _item->itemId : -1.0 - key; } // a negative number if the cell is empty
    int type() const;                                                    // an ItemType::Kind, 0 where unknown
    int isLock() const { return _item ? _item->isLock() : 0; }
    void setLock(int lock);
    int level() const { return _item ? _item->level : 0; }
    int gearScore() const { return _item ? _item->gearScore() : 0; }

    void parse(const engine::Record& record) override; // ignored if the record's kind is unknown
    void changeItem(std::shared_ptr<ItemVO> item);     // null empties the cell; announced even if nothing changes

private:
    void take(std::shared_ptr<ItemVO> item);
    void copyFromItem();

    std::shared_ptr<ItemVO> _item;
    Child<ItemVO> _followedItem{this};
    int _typeId = 0, _quality = 0, _itemCount = 0;
};

// Whether the cell holds an item, and at least so many of it; false for null.
inline bool holds(const BagVO* cell, int count)
{
    return cell && cell->exist() && cell->itemCount() >= count;
}

}
