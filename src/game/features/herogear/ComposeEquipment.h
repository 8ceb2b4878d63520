#pragma once
#include "game/features/herogear/Popup.h"

namespace game::recipes
{
class ComposeVO;
}

namespace game::herogear
{

// The recipe of a piece that a hero lacks. It raises TYPE_BTN_COMPOSE with the recipe.
class ComposeEquipment : public Popup
{
public:
    ComposeEquipment();
    void updateInfo(recipes::ComposeVO& recipe);
};

}
