#pragma once
#include <string>
#include <vector>

namespace engine
{
class Control;
}
namespace game
{
class RewardCells;
}
namespace game::cells
{
class ItemGrid;
}

namespace game::widgets
{

// A slot that fills a box, in place of its image and below its children. It shows an item's icon even if the player has none.
cells::ItemGrid* rewardSlot(engine::Control& box, bool showCount = true);

// The slots of a reward, in the numbered boxes of a document. Valid as long as the document lives.
//
//   _slots = RewardSlots(*get("blank3"), "item");   // item1, item2 ... as far as they go
//   _slots.show(reward);                            // whose cells must live while they are shown
class RewardSlots
{
public:
    RewardSlots() = default;
    RewardSlots(const engine::Control& parent, const std::string& name, bool showCount = true, int first = 1);

    void show(const RewardCells& reward) const; // boxes for which there is no item are emptied and hidden
    size_t size() const { return _slots.size(); }

private:
    std::vector<cells::ItemGrid*> _slots;
};

}
