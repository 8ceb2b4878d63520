#pragma once
#include "engine/display/DisplayObject.h"

#include <optional>

namespace engine
{

// A burst of taps belongs to the panel on which it began: a tap that meets another one, which has just come up or been uncovered
// under the finger, is dropped. The stage asks before it tells of a touch.
class Burst
{
public:
    // What counts as a panel; until the program says so, no tap is dropped.
    static inline bool (*isPanel)(const DisplayObject&) = nullptr;
    // When the touches that are being told happened, in seconds, by whoever knows better than the loop's clock.
    static inline std::optional<double> when;

    bool takes(DisplayObject* touched, Point at); // false for a tap that goes astray
    void lifted(Point at);

private:
    std::optional<Weak<DisplayObject>> _panel; // none yet where it has met none
    Point _at;                                 // of the last tap
    double _time = 0;
};

// Whether a tap there would be dropped now.
bool dropsTap(Stage& stage, Point at);

}
