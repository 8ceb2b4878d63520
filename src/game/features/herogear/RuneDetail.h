#pragma once
#include "game/features/herogear/Popup.h"
#include "game/features/herogear/RuneFace.h"

namespace game::herogear
{

// A rune that is worn. It raises TYPE_BTN_DOWN and TYPE_BTN_REPLACE with the number of its slot.
class RuneDetail : public Popup
{
public:
    RuneDetail() : Popup("heroRuneComponent1", 0.45f) {}

    void updateInfo(int pos, BagVO* cell)
    {
        RuneFace(*container()).show(cell);
        press("btnUnload", ViewSignal::TYPE_BTN_DOWN, pos);
        press("btnChange", ViewSignal::TYPE_BTN_REPLACE, pos);
    }
};

}
