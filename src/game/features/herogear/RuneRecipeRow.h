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
    explicit RuneRecipeRow(ViewSignal& popup);          // `popup` dispatches TYPE_BTN_MIX, .._MIX_TEN or .._MIX_ALL with the recipe
    void show(recipes::ComposeVO& recipe, int offered); // `offered`: the code of the button that is shown

private:
    std::optional<RuneFace> _material, _product;
    recipes::ComposeVO* _recipe = nullptr;
};

}
