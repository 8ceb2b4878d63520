#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class Check;
}

namespace game::inventory
{

// The dialog over the bag in which the player ticks the qualities to take apart. It dispatches on the bag's signal: TYPE_CHECK_CHANGE for
// the boxes that the tutorial knows, TYPE_BTN_DECOMPOSE with the list of the ticks, TYPE_BTN_CLOSE_1.
class DecomposeNewView : public ui::UIView
{
public:
    static constexpr size_t BOXES = 6;

    DecomposeNewView(ViewSignal& bag, engine::Record& ticks); // `ticks` has 1 under "0" to "5" for a ticked box, and changes with the boxes

private:
    engine::Record getChecked() const;

    std::array<engine::Check*, BOXES> _boxes;
};

}
