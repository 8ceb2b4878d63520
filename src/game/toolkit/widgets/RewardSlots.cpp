/*
 * Puts item slots into numbered boxes and fills them from a reward, hiding the boxes left over.
 */
#include "game/toolkit/widgets/RewardSlots.h"

#include "game/mirror/state/RewardCells.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

using namespace engine;

cells::ItemGrid* rewardSlot(Control& box, bool showCount)
{
    ui::ControlFactory::disposeBackground(box);
    auto* slot = box.add(std::make_unique<cells::ItemGridAuto>(box.width(), box.height(), false, false), 0);
    slot->showIconOnDeleted = true;
    slot->showItemCount = showCount;
    return slot;
}

RewardSlots::RewardSlots(const Control& parent, const std::string& name, bool showCount, int first)
{
    // The first missing number ends the search: with item1, item2 and item4 there are two slots.
    while (Control* box = ui::CindralUIParser::getControlByName(&parent, name + std::to_string(first++)))
        _slots.push_back(rewardSlot(*box, showCount));
}

void RewardSlots::show(const RewardCells& reward) const
{
    for (size_t i = 0; i < _slots.size(); ++i) {
        // Every slot is set, even past the reward's end, so at() has to accept such an index.
        _slots[i]->setVo(reward.at(i));
        _slots[i]->parent()->setVisible(i < reward.size());
    }
}

}
