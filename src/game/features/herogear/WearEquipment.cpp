/*
 * Shows a piece of equipment from the bag with its count and seven attributes, and offers to put
 * it on. The values are read from the item's table row by column name, and the button hands the
 * slot back to whoever listens.
 */
#include "game/features/herogear/WearEquipment.h"

#include "engine/base/Text.h"
#include "game/mirror/heroes/HeroSlots.h"
#include "game/toolkit/cells/ItemGrid.h"

namespace game::herogear
{

using engine::text;

void WearEquipment::updateInfo(heroes::HeroEquipmentVO& wanted)
{
    // The order decides the control: n is raised before use, so the first pair goes to "prop1" and
    // the last to "prop7".
    static constexpr std::pair<const char*, const char*> LINES[] = {{"攻击力下限", "attackMin"},
                                                                    {"攻击力上限", "attackMax"},
                                                                    {"力量", "propStre"},
                                                                    {"敏捷", "propDext"},
                                                                    {"智力", "propInte"},
                                                                    {"破甲值", "addBreakArmorDamage"},
                                                                    {"穿透值", "addBreakResistDamage"}};
    BagVO& cell = *wanted.itemVO();
    place<cells::ItemGrid64>("itemIcon")->setVo(&cell);
    write("itemName", cell.tbl->getName());
    write("itemCount", text("拥有数量:", cell.itemCount()));
    for (int n = 0; const auto& [label, column] : LINES)
        write(text("prop", ++n), text(label, " +", cell.tbl->getPropertyValue(column).integer()));
    // Carries the slot's address, so the slot must live as long as the popup.
    press("btnEquip", ViewSignal::TYPE_BTN_WEAR, &wanted);
}

}
