#include "engine/display/Burst.h"

#include "engine/base/Loop.h"
#include "engine/display/Stage.h"

namespace engine
{

static constexpr double LONG_AGO = 10; // since the last tap: nobody goes on with it, and no frame need look

static DisplayObject* panelOf(DisplayObject* object)
{
    while (object && !Burst::isPanel(*object)) object = object->parent();
    return object;
}

DisplayObject* Burst::panelAt(Stage& stage, Point at)
{
    return isPanel ? panelOf(stage.hit(at)) : nullptr;
}

bool Burst::takes(Stage& stage, Point at)
{
    if (!isPanel) return true;
    shown(stage);
    constexpr double ENOUGH = 0.46;   // longer than an impatient finger waits between two taps
    constexpr double HAMMERING = 0.2; // a finger that taps as quickly looks at nothing
    constexpr float NEAR = 30;
    DisplayObject* const touched = stage.hit(at);
    DisplayObject* const panel = panelOf(touched);
    const Point way = at - _at;
    const double now = Loop::current().time(), since = now - _time;
    _at = at;
    _time = now;
    if (!panel) return true;

    const bool goesOn = since <= LONG_AGO && (since > 0 || when); // no player taps twice at one time: a script or a test does
    const bool sameSpot = std::hypot(way.x, way.y) <= NEAR, samePanel = _panel.get() == panel;
    const bool seen = _seen >= ENOUGH && since >= HAMMERING;
    const bool closes = leadsBack && leadsBack(*touched);
    if (goesOn && sameSpot && !samePanel && !seen && !closes) return false;
    _panel = _there = panel;
    return true;
}

// What belongs to no panel, such as a tip, leaves the one beneath it in view.
void Burst::shown(Stage& stage)
{
    const double now = Loop::current().time(), seconds = now - std::exchange(_frame, now);
    if (!isPanel || now - _time > LONG_AGO) return;
    constexpr double LONGEST = 0.25; // a frame that took longer may have been drawn at its end
    stage.layOut();
    DisplayObject* const panel = panelAt(stage, _at);
    _seen += std::min(seconds, LONGEST);
    if (!panel || _there.get() == panel) return;
    _there = panel;
    _seen = 0;
}

}
