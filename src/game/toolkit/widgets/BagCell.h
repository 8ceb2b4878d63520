#pragma once
#include "engine/controls/Box.h"
#include "game/services/core/ViewSignal.h"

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

// One place in a grid of items, which can be selected. Without a cell it is a free place.
class BagCell : public engine::Box
{
public:
    static constexpr float SIZE = 82;

    explicit BagCell(bool showTips = true);

    ViewSignal signal; // TYPE_ITEM_TOUCH, with itself

    cells::ItemGrid& slot() const { return *_slot; }
    BagVO* vo() const;
    bool inUse() const;           // its cell holds an item
    void updateInfo(BagVO* cell); // shows and follows it from now on; null: none. Another cell is not selected.
    bool selected() const { return _selection->visible(); }
    void setSelected(bool selected) { _selection->setVisible(selected); } // it ends when the item leaves

private:
    void onCell(int code, const engine::Payload&);

    engine::DisplayObject* _selection;
    cells::ItemGrid* _slot;
};

}
