#pragma once
#include "engine/display/DisplayObject.h"

#include <optional>

namespace engine
{

// Keeps quick taps from pressing what the player has not seen yet: a panel that has just come up, or been uncovered, under the finger. A
// tap near the last one reaches another panel only after frames have shown that panel for a while. The stage asks accepts() at each tap.
class TapFilter
{
public:
    // Whether an object is a panel. While this is null, no tap is dropped.
    static inline bool (*isPanel)(const DisplayObject&) = nullptr;
    // Whether a touch on this object closes its panel, as a back button does. Such a tap is never dropped: it does no harm.
    static inline bool (*leadsBack)(const DisplayObject&) = nullptr;
    // When the reported input happened, in seconds by SDL's clock, as the loop may have been busy since. Empty unless Window reports it.
    static inline std::optional<double> when;

    static DisplayObject* panelAt(Stage& stage, Point at); // or null

    bool accepts(Stage& stage, Point at);        // false: the tap is to be dropped
    void lifted(Point at) { _tapPosition = at; } // called when the finger leaves the screen
    void frameShown(Stage& stage);               // called with each frame; an extra call does no harm
    void restart();                              // the panel that was tapped last counts as one that has just come up

private:
    double _tapTime = 0;
    Point _tapPosition;               // where the last tap began or ended
    Weak<DisplayObject> _tappedPanel; // by the last tap that was not dropped
    Weak<DisplayObject> _panelInView; // the panel that is now at `_tapPosition`
    double _secondsInView = 0;        // for which frames have shown `_panelInView`
    double _frameTime = 0;            // when frameShown() was last called
};

// Whether a tap there would be dropped now.
bool dropsTap(Stage& stage, Point at);

// To be called when a button begins to do something else than the player has seen, such as to buy at a higher price. Quick taps on the spot
// that was tapped last are not meant for that, and are dropped.
void dropQuickTaps();

}
