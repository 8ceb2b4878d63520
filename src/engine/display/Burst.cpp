#include "engine/display/Burst.h"

#include "engine/base/Loop.h"
#include "engine/display/Container.h"

namespace engine
{

static double now()
{
    return Burst::when.value_or(Loop::current().time());
}

// No player taps twice at one time: that is a script or a test whose clock stands still.
bool Burst::takes(DisplayObject* touched, Point at)
{
    constexpr double SOON = 0.35;
    constexpr float NEAR = 30;
    DisplayObject* panel = isPanel ? touched : nullptr;
    while (panel && !isPanel(*panel)) panel = panel->parent();

    const Point way = at - std::exchange(_at, at);
    const double since = now() - std::exchange(_time, now());
    if ((since <= 0 && !when) || since >= SOON || std::hypot(way.x, way.y) > NEAR) _panel.reset();
    if (panel && !_panel) _panel = panel;
    return !panel || _panel->get() == panel;
}

void Burst::lifted(Point at)
{
    _at = at;
    _time = now();
}

}
