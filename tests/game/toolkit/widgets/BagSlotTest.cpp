/*
 * Checks that a bag slot tells of a press and stays selected just as long as the same cell is
 * shown and holds an item.
 */
#include "game/toolkit/widgets/BagCell.h"
#include "support/ItemScreens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;

struct BagSlotTest : ItemScreens {
};

TEST_F(BagSlotTest, IsSelectedWhileItsItemIsThere)
{
    BagVO &potion = cell(ItemType::ITEM_TYPE_CONSUME, 890004, 5, 7), &scroll = cell(ItemType::ITEM_TYPE_CONSUME, 890001, 5, 2);
    auto* slot = room->make<widgets::BagCell>(false);
    EXPECT_FALSE(slot->inUse() || slot->selected());
    Heard heard(slot->signal);
    slot->updateInfo(&potion);
    press(*slot);
    EXPECT_EQ(heard.take(), Codes{ViewSignal::TYPE_ITEM_TOUCH});
    EXPECT_EQ(layer->count(), 0u) << "this one has no tip";

    slot->setSelected(true);
    // Showing the same cell again is no new choice and keeps the selection.
    slot->updateInfo(&potion);
    // The cell gets another item without being empty in between, so the selection stays.
    potion.changeItem(scroll.share()); // the next stack of it
    EXPECT_TRUE(slot->inUse() && slot->selected());
    slot->updateInfo(&scroll);
    EXPECT_FALSE(slot->selected()) << "another cell";
    slot->setSelected(true);
    potion.changeItem(nullptr);
    EXPECT_TRUE(slot->selected()) << "it follows the other cell now";
    scroll.changeItem(nullptr);
    EXPECT_FALSE(slot->inUse() || slot->selected());
}
