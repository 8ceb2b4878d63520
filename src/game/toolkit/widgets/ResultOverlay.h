#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ProgressBar;
}

namespace game::widgets
{

// Base of the overlays that show a battle's result: a document on a dark stage, with victory or defeat in "scrResult". It is hidden until
// the result comes. Its buttons dispatch on the signal of the battle's screen.
class ResultOverlay : public ui::UILayerScreen
{
public:
    static constexpr double SECONDS = 4;                                        // how long numbers count and bars grow
    static void grow(engine::ProgressBar& bar, double share, double delay = 0); // from empty

    ResultOverlay(ViewSignal& owner, const std::string& layout);
    using UILayerScreen::press;

protected:
    void showOutcome(bool won);
};

}
