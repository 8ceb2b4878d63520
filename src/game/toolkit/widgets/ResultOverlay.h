#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ProgressBar;
}

namespace game::widgets
{

// Base of what covers a battle's screen once it is decided: a document on a dark stage, with victory or defeat in "scrResult".
// It is hidden until it has something to show, and its buttons speak on the signal of the screen.
class ResultOverlay : public ui::UILayerScreen
{
public:
    static constexpr double SECONDS = 4;                                        // that numbers count and bars grow
    static void grow(engine::ProgressBar& bar, double share, double delay = 0); // from empty

    ResultOverlay(ViewSignal& owner, const std::string& layout);
    using UILayerScreen::press;

protected:
    void showOutcome(bool won);
};

}
