/*
 * Lists the recipes, each with the button that the two boxes call for. updateInfo stores the
 * recipes, and refill hands the list their indexes, from which each row finds its recipe. A ticked
 * box changes nothing in the recipes, but refills the rows.
 */
#include "game/features/herogear/RuneCompose.h"

#include "engine/controls/List.h"
#include "engine/controls/ToggleButton.h"
#include "game/features/herogear/RuneRecipeRow.h"

namespace game::herogear
{

using namespace engine;

RuneCompose::RuneCompose()
    : Popup("heroRuneComponent5", 0.45f), _list(place<List>("frame.blank")), _ten(get<Check>("ckbMixTen")), _all(get<Check>("ckbMixAll"))
{
    _list->setLayout({.kind = Layout::COLUMN, .gap = 8});
    _list->setSelectable(false);
    _list->setRows<RuneRecipeRow>(
        [this](RuneRecipeRow& row, const Record& index, bool) {
            using V = ViewSignal;
            row.show(*_recipes.at(size_t(index.integer())), _ten->selected()   ? V::TYPE_BTN_MIX_TEN
                                                            : _all->selected() ? V::TYPE_BTN_MIX_ALL
                                                                               : V::TYPE_BTN_MIX);
        },
        [this] { return std::make_unique<RuneRecipeRow>(signal); });
    for (Check* box : {_ten, _all})
        box->selectionChanged.add(this, [this, other = box == _ten ? _all : _ten](ToggleButton& ticked) {
            if (ticked.selected()) other->setSelected(false);
            refill();
        });
}

void RuneCompose::updateInfo(std::vector<recipes::ComposeVO*> recipes)
{
    // Must come before refill, because the rows look up their indexes in _recipes.
    _recipes = std::move(recipes);
    refill();
}

void RuneCompose::refill()
{
    std::vector<Record> indexes;
    for (size_t i = 0; i < _recipes.size(); ++i) indexes.emplace_back(i);
    _list->setItems(std::move(indexes));
}

}
