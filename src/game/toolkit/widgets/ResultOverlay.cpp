/*
 * Builds a hidden result dialog over a shaded stage, reveals it with the outcome's picture, and
 * animates its bars.
 */
#include "game/toolkit/widgets/ResultOverlay.h"

#include "engine/controls/ProgressBar.h"
#include "engine/display/Image.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::widgets
{

using namespace engine;

ResultOverlay::ResultOverlay(ViewSignal& owner, const std::string& layout)
{
    keepContent();
    buildDialog(layout);
    setBackground(shade(0.75f));
    setVisible(false);
    // The owner is held by reference, so it must be alive whenever this signal dispatches.
    signal.add(this, [&owner](int code, const Payload& payload) { owner.dispatch(code, payload); });
}

void ResultOverlay::showOutcome(bool won)
{
    picture("scrResult", won ? "bigFiles/win" : "bigFiles/fail");
    setVisible(true);
}

void ResultOverlay::grow(ProgressBar& bar, double share, double delay)
{
    // A tween still running would go on writing to the bar after it is set to 0.
    stopTweens(bar);
    bar.setValue(0);
    ui::TweenMgr::tweenProgressBar(bar, share, SECONDS, delay, true);
}

}
