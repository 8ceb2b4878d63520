#pragma once
#include "game/features/herogear/Popup.h"

namespace game::heroes
{
class HeroEquipmentVO;
}

namespace game::herogear
{

// The recipe of a piece that a hero lacks. It raises TYPE_BTN_COMPOSE with the place.
class ComposeEquipment : public Popup
{
public:
    ComposeEquipment();
    void updateInfo(heroes::HeroEquipmentVO& wanted);
};

}
