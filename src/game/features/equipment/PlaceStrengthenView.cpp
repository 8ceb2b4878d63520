/*
 * Draws the slots, the costs and gains of the selected one, and the bonus of the complete set.
 * addToStage() has to build the layout first, as the show methods write into it; its signal then
 * has the mediator fill the screen. Slots report touches with their entry, and the selection
 * returns through showSelected().
 */
#include "game/features/equipment/PlaceStrengthenView.h"

#include "engine/base/Text.h"
#include "game/features/equipment/PlaceCell.h"
#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/PowerDigits.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::equipment
{

using namespace engine;
using Model = growth::PlaceStrengthenModel;

// Reads the row without a check, so showSet() calls it only for a tier that exists.
static std::string bonus(const tables::Found<tables::TBLGrowUpPropPlayerVO>& row, const char* style)
{
    return HTMLFormatting::spanNode(std::string(row->skillDesc), style);
}

void PlaceStrengthenView::addToStage()
{
    build("uiplayer_strengthen");
    for (const char* label : {"suitEffect", "suitEffectNext", "lblCurrEff", "lblNextEff"}) html(label)->setWordWrap(true);
    _material = widgets::MaterialSlot::in(*get("scrTop.item"));
    _total = place<ui::DigitalGroup>("total.value", 17, 20);
    press("upgrade", ViewSignal::TYPE_BTN_UPGRADE);
    press("allUpgrade", ViewSignal::TYPE_BTN_UPGRADE_ALL);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void PlaceStrengthenView::addPlace(growth::PlaceStrengthenVO& entry)
{
    // `place` counts from 1, like the numbers in showSelected().
    const std::string path = text("scrBottom.item", entry.place);
    Control& box = *get(path);
    // Made before the PlaceCell, whose constructor already writes the level into it.
    auto* level = place<ui::DigitalGroup>(path + ".level", 13, 21);
    // The cell covers the whole box; its width is what the result mark is centred by.
    box.make<PlaceCell>(entry, *level)->setSize(box.width(), box.height());
    // The entry is captured by reference and must outlive the view's listener.
    widgets::onTap(box, this, [this, &entry] { signal.dispatch(ViewSignal::TYPE_SELECT_CHANGE, &entry); });
}

void PlaceStrengthenView::showSelected(const growth::PlaceStrengthenVO& entry, int peakLevel)
{
    for (int number = 1; number <= Model::PLACES; ++number)
        get(text("scrBottom.item", number, ".check"))->setVisible(number == entry.place);
    write("lblLevel", text(entry.level(), "/", peakLevel));
    write("lblCurrEff", bonus(entry.player, "f14_#00ff00"));
    write("lblNextEff", bonus(entry.playerNext, "f14_#00ff00"));
    _material->show(bool(entry.base));
    _material->setItem(entry.itemVO(), entry.base->itemNum);
}

void PlaceStrengthenView::showSet(const growth::PlaceStrengthenVO& set)
{
    // Levels above the top tier count as the top tier, so no name or bonus beyond it is asked for.
    const int tier = std::min(set.level(), Model::TOP_TIER);
    const bool held = tier > 0, top = tier == Model::TOP_TIER;
    // The name shows levels, not tiers: if a tier had 10 levels, tier 2 would read "全身+20套".
    const auto name = [](int of) { return text("全身+", of * Model::LEVELS_A_TIER, "套"); };
    write("suitName", held ? name(tier) : "无");
    write("suitState", held ? "(已激活)" : "");
    write("suitEffect", held ? bonus(set.player, "f16_#e1e1e1_tac_ld4") : "");
    // At tier 0 this names tier 1, the first one to reach. At the top there is no next tier, so
    // its state and effect are left blank.
    write("suitNameNext", top ? "已达上限" : name(tier + 1));
    write("suitStateNext", top ? "" : text("(", set.hasReached(), "/", Model::PLACES, ")"));
    write("suitEffectNext", top ? "" : bonus(set.playerNext, "f16_#19e119_tac_ld4"));
}

void PlaceStrengthenView::showTotal(int total, bool counting)
{
    // Counting runs up to the new total; otherwise the digits start with it.
    if (counting)
        _total->countTo(total);
    else
        _total->start(total);
}

void PlaceStrengthenView::followPower(PowerVO* power)
{
    place<widgets::PowerDigits>("scrTop.value")->follow(power);
}

}
