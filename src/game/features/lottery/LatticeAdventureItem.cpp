/*
 * Draws one cell of the board from its prize and whether it has been passed; the goal gets a
 * larger box in the middle.
 */
#include "game/features/lottery/LatticeAdventureItem.h"

#include "game/mirror/state/BagVO.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::lottery
{

using namespace engine;

static constexpr float SLOT = 36, GOAL_SLOT = 60;

LatticeAdventureItem::LatticeAdventureItem(int index, bool isGoal)
{
    buildOnce("gridAdventureComponent");
    write("num", std::to_string(index));
    Control* box = get("stat0");
    box->setSize(SLOT, SLOT);
    if (isGoal) {
        box->setSize(GOAL_SLOT, GOAL_SLOT);
        box->move((container()->width() - GOAL_SLOT) / 2, (container()->height() - GOAL_SLOT) / 2);
    }
    _slot = widgets::rewardSlot(*box);
}

// A passed cell without a prize shows "stat1" alone. A passed prize keeps its number and box and
// adds "stat2"; a cell ahead without a prize shows just its number.
void LatticeAdventureItem::show(BagVO* prize, bool passed)
{
    if (prize != _slot->vo()) _slot->setVo(prize);
    get("num")->setVisible(prize || !passed);
    get("stat0")->setVisible(prize);
    get("stat1")->setVisible(passed && !prize);
    get("stat2")->setVisible(passed && prize);
}

BagVO* LatticeAdventureItem::prize() const
{
    return _slot->vo();
}

}
