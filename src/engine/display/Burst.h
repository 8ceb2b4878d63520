#pragma once
#include "engine/display/DisplayObject.h"

#include <optional>

namespace engine
{

// A tap belongs to what the player could see. Near the last one, it meets another panel, which has come up or been uncovered under
// the finger, only once frames have shown that one for a while. The stage asks before it tells of a touch.
class Burst
{
public:
    // What counts as a panel; until the program says so, no tap is dropped.
    static inline bool (*isPanel)(const DisplayObject&) = nullptr;
    // Whether a touch on this closes its panel. That counts at once, for it costs nothing.
    static inline bool (*leadsBack)(const DisplayObject&) = nullptr;
    // When the touches that are being told happened, in seconds, by whoever knows better than the loop's clock.
    static inline std::optional<double> when;

    static DisplayObject* panelAt(Stage& stage, Point at); // or null

    bool takes(Stage& stage, Point at); // false for a tap that goes astray
    void lifted(Point at) { _at = at; } // the finger
    void shown(Stage& stage);           // with each frame; one after a standstill may be told in two parts

private:
    Weak<DisplayObject> _panel, _there; // of the last tap that counted; the one that now stands at the place of the last tap
    Point _at;                          // of the last tap
    double _time = 0, _seen = 0;        // of the last tap; for how long frames have shown what is there
    double _frame = 0;                  // when the last one was
};

// Whether a tap there would be dropped now.
bool dropsTap(Stage& stage, Point at);

}
