#pragma once
#include "game/features/herogear/Popup.h"

namespace game::heroes
{
class HeroEquipmentVO;
}

namespace game::herogear
{

// A piece that a hero needs and the bag holds. It raises TYPE_BTN_WEAR with the slot.
class WearEquipment : public Popup
{
public:
    WearEquipment() : Popup("heroItemComponent1", 0.75f) {}
    void updateInfo(heroes::HeroEquipmentVO& wanted); // call it only once; its itemVO() must not be null
};

}
