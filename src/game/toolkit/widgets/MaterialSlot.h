#pragma once
#include "engine/controls/Box.h"

namespace engine
{
class Label;
}
namespace game
{
class BagVO;
}
namespace game::cells
{
class ItemGrid;
}

namespace game::widgets
{

// What something costs: the item, "have/need", and while it is short a mask with a plus that leads to buying it. It follows its
// cell or the silver by itself.
//
//   _material = MaterialSlot::in(*get("item1"));
//   _material->setItem(cell, row->itemNum);
//
// The box of the layout holds the mask "scr1", which covers the item at the box's origin, and the plus "scr2". It may hold a
// label for the name ("itemName" or "name") and one for the count ("itemNum", "itemCount", "count", "equip1" or "lblnum1"). Some
// documents have a box of its own for the item, beneath the mask.
class MaterialSlot : public engine::Box
{
public:
    enum Count {
        PLAIN,     // 12345/20; silver: 1亿2345万/5万
        BRIEF,     // 1万/20
        STARRED,   // 999/20, but */20 if the player has 1000 or more
        TWO_DIGITS // 99/20, but */20 if the player has 100 or more
    };
    // Puts a slot into `box`, or into `item` if the item has a control of its own, in place of the image there.
    static MaterialSlot* in(engine::Control& box, Count count = PLAIN, engine::Control* item = nullptr);
    MaterialSlot(engine::Control& box, Count count, const engine::Control* item);

    void setItem(BagVO* cell, double need = 1); // without a cell "0/need", and a plus that leads nowhere
    void setSilver(double need);
    void setLocked();                                         // for a slot that the price does not use: a lock and nothing else
    void setOffered(bool offer, bool evenWithEnough = false); // false: neither mask nor plus, however short it is
    void show(bool visible) { _box.setVisible(visible); }

    bool isShort() const; // true also while there is none of the item, even with a need of 0
    BagVO* cell() const;
    cells::ItemGrid& grid() { return *_grid; } // it shows the count itself if the box has no label for it

private:
    enum Kind { ITEM, SILVER, LOCKED };
    void bind(Kind kind, BagVO* cell, double need);
    double have() const;
    std::string countText() const;
    void draw();
    void getMore();

    engine::Control& _box;
    engine::Control *_mask, *_plus;
    engine::Label *_name, *_count;
    cells::ItemGrid* _grid;
    engine::Listener _following;
    Count _countFormat;
    Kind _kind = ITEM;
    double _need = 0;
    bool _offersMore = true, _evenWithEnough = false;
};

}
