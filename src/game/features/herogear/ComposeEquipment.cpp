/*
 * Fills the popup for a piece that can be composed, showing the result's icon, the coin price and
 * one slot for each material on display. The constructor only moves the popup towards the top of
 * the stage. updateInfo() reads the recipe and arms the button.
 */
#include "game/features/herogear/ComposeEquipment.h"

#include "engine/base/Text.h"
#include "engine/display/Stage.h"
#include "game/mirror/heroes/HeroSlots.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/MaterialSlot.h"

namespace game::herogear
{

using namespace engine;
using widgets::MaterialSlot;

static constexpr int MATERIALS = 4; // shown here; a recipe may need a fifth, for which the layout has no slot

ComposeEquipment::ComposeEquipment() : Popup("heroItemComponent2", 0.75f)
{
    Layout high = layout();
    high.valign = VAlign::TOP;
    high.padding.top = Stage::HEIGHT / 10;
    setLayout(high);
}

void ComposeEquipment::updateInfo(heroes::HeroEquipmentVO& wanted)
{
    // The place must have a recipe, since compose() is dereferenced untested. openPlace() checks
    // this before it opens the popup.
    const recipes::ComposeVO& recipe = *wanted.compose();
    auto* product = place<cells::ItemGrid64>("itemIcon");
    product->showIconOnDeleted = true;
    product->showItemCount = false;
    product->setVo(recipe.showItem);
    write("value", text(recipe.tbl->needCoin));
    // Numbers start at 1 because "item1" to "item4", item(n) and itemNum[n] share them.
    for (int n = 1; n <= MATERIALS; ++n) {
        MaterialSlot* slot = MaterialSlot::in(*get(text("item", n)), MaterialSlot::STARRED);
        if (recipe.item(n))
            slot->setItem(recipe.item(n), recipe.tbl->itemNum[n]);
        else
            slot->setLocked();
    }
    // The press carries the place as its payload, which tells the mediator what to compose.
    press("btnEquip", ViewSignal::TYPE_BTN_COMPOSE, &wanted);
}

}
