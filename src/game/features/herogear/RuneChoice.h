#pragma once
#include "game/features/herogear/Popup.h"

namespace game
{
class BagVO;
}

namespace game::herogear
{

// The bag's runes for one slot. It raises TYPE_RUNE_EQUIP with a cell; if there are none, TYPE_BTN_BUY with the slot's number.
class RuneChoice : public Popup
{
public:
    RuneChoice() : Popup("heroRuneComponent2", 0.45f) {}
    void updateInfo(int pos, const std::vector<BagVO*>& cells);
};

}
