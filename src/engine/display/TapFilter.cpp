#include "engine/display/TapFilter.h"

#include "engine/base/Loop.h"
#include "engine/display/Stage.h"

namespace engine
{

static constexpr double LONG_AGO = 10; // seconds after a tap; by then quick tapping is over, and frames need no checking

static DisplayObject* panelOf(DisplayObject* object)
{
    while (object && !TapFilter::isPanel(*object)) object = object->parent();
    return object;
}

DisplayObject* TapFilter::panelAt(Stage& stage, Point at)
{
    return isPanel ? panelOf(stage.hit(at)) : nullptr;
}

bool TapFilter::accepts(Stage& stage, Point at)
{
    if (!isPanel) return true;
    frameShown(stage);
    constexpr double ENOUGH = 0.46;   // seconds; longer than an impatient finger waits between two taps
    constexpr double HAMMERING = 0.2; // seconds; whoever taps faster does not look at the screen
    constexpr float NEAR = 30;
    DisplayObject* const touched = stage.hit(at);
    DisplayObject* const panel = panelOf(touched);
    const Point way = at - _tapPosition;
    const double now = Loop::current().time(), since = now - _tapTime;
    _tapPosition = at;
    _tapTime = now;
    if (!panel) return true;

    // Whether this tap may belong to quick tapping. Scripts and tests set no `when`: two of their taps at the same moment are independent.
    const bool goesOn = since <= LONG_AGO && (since > 0 || when);
    const bool sameSpot = std::hypot(way.x, way.y) <= NEAR, samePanel = _tappedPanel.get() == panel;
    const bool seen = _secondsInView >= ENOUGH && since >= HAMMERING;
    const bool closes = leadsBack && leadsBack(*touched);
    if (goesOn && sameSpot && !samePanel && !seen && !closes) return false;
    _tappedPanel = _panelInView = panel;
    return true;
}

void TapFilter::restart()
{
    constexpr double LONGEST_TAP = 0.2; // seconds; a finger that stays down longer hides what has changed
    _tappedPanel = {};
    _secondsInView = std::min(Loop::current().time() - _tapTime, LONGEST_TAP); // taps are timed from touch to touch
}

// What belongs to no panel, such as a tip, does not interrupt the time for which the panel beneath it has been visible.
void TapFilter::frameShown(Stage& stage)
{
    const double now = Loop::current().time(), seconds = now - std::exchange(_frameTime, now);
    if (!isPanel || now - _tapTime > LONG_AGO) return;
    constexpr double LONGEST = 0.25; // seconds that one frame counts at most: a slow one may have appeared only at its end
    stage.layOut();
    DisplayObject* const panel = panelAt(stage, _tapPosition);
    _secondsInView += std::min(seconds, LONGEST);
    if (!panel || _panelInView.get() == panel) return;
    _panelInView = panel;
    _secondsInView = 0;
}

}
