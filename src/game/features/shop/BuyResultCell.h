#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::shop
{

// One purchase in the list of a dialog: what it cost, what it gave, and by how much that was multiplied.
class BuyResultCell : public ui::UIView
{
public:
    BuyResultCell(int costGold, int64_t amount, const char* icon, int times);
    static bool hasMark(int times) { return times == 2 || times == 3 || times == 5 || times == 10; } // this multiplier has an image
};

}
