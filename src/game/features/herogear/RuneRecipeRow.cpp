/*
 * Shows what a recipe takes and what it makes, with one compose button. The buttons are tied once
 * and read _recipe when tapped, so a row can be given another recipe by show.
 */
#include "game/features/herogear/RuneRecipeRow.h"

#include "engine/base/Text.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/services/tables/TradeTables.h"

namespace game::herogear
{

using namespace engine;

static constexpr std::pair<const char*, int> BUTTONS[] = {
    {"btnMix", ViewSignal::TYPE_BTN_MIX}, {"btnMix10", ViewSignal::TYPE_BTN_MIX_TEN}, {"btnMixAll", ViewSignal::TYPE_BTN_MIX_ALL}};

RuneRecipeRow::RuneRecipeRow(ViewSignal& popup)
{
    buildOnce("heroRuneComponent4");
    // The layout must be built first, since a RuneFace looks up its icon's box when it is made.
    _material.emplace(*container(), "1");
    _product.emplace(*container(), "2");
    for (const auto& button : BUTTONS)
        get<Button>(button.first)->triggered.add(this, [this, &popup, code = button.second](Button&) { popup.dispatch(code, _recipe); });
}

void RuneRecipeRow::show(recipes::ComposeVO& recipe, int offered)
{
    _recipe = &recipe;
    _material->show(recipe.item(1));
    _product->show(recipe.showItem);
    // A missing material counts as none held.
    const int held = recipe.item(1) ? recipe.item(1)->itemCount() : 0;
    write("cost", text(held > 999 ? "*" : text(held), "/", recipe.tbl->itemNum[1]));
    for (const auto& [name, code] : BUTTONS) get(name)->setVisible(code == offered);
}

}
