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

// One slot in a grid of items, which can be selected. Without a cell of the bag it is empty.
class BagCell : public engine::Box
{
public:
    static constexpr float SIZE = 82;

    explicit BagCell(bool showTips = true);

    ViewSignal signal; // TYPE_ITEM_TOUCH, with this BagCell

    cells::ItemGrid& slot() const { return *_slot; }
    BagVO* vo() const;
    bool inUse() const;           // its cell holds an item
    void updateInfo(BagVO* cell); // shows this cell and follows it; null: none. Another cell ends the selection.
    bool selected() const { return _selection->visible(); }
    void setSelected(bool selected) { _selection->setVisible(selected); } // the selection also ends when the item leaves the cell

private:
    void onCell(int code, const engine::Payload&);

    engine::DisplayObject* _selection;
    cells::ItemGrid* _slot;
};

}
