#pragma once
#include "game/features/herogear/RuneFace.h"
#include "game/toolkit/ui/UIView.h"

#include <optional>

namespace game::recipes
{
class ComposeVO;
}

namespace game::herogear
{

// The recipe of a rune, with one of its three buttons.
class RuneRecipeRow : public ui::UIView
{
public:
    explicit RuneRecipeRow(ViewSignal& popup);          // hears TYPE_BTN_MIX, TYPE_BTN_MIX_TEN or TYPE_BTN_MIX_ALL, with the recipe
    void show(recipes::ComposeVO& recipe, int offered); // one of those codes

private:
    std::optional<RuneFace> _material, _product;
    recipes::ComposeVO* _recipe = nullptr;
};

}
