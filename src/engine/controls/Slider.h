#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Range.h"
#include "engine/controls/Theme.h"

namespace engine
{

// A thumb that the player drags along a track. The background is the track. A vertical slider has its lowest value at the bottom.
class Slider : public Control
{
public:
    enum Direction { HORIZONTAL, VERTICAL };
    explicit Slider(Direction direction = HORIZONTAL, Themed themed = THEMED);
    Direction direction() const { return _direction; }

    double value() const { return _range.value; }
    void setValue(double value);
    void setRange(double lowest, double highest, double step = 0); // 0 to 100 at the start; step 0: any value
    void setLive(bool live) { _live = live; }                      // off: a touch reports the value once, when it ends
    Signal<Slider&> valueChanged;                                  // by touch or by code

    DisplayObject* thumb() const { return _thumb.get(); }
    void setThumb(std::unique_ptr<DisplayObject> thumb);

protected:
    void leave() override;
    Point measure() const override;
    void arrange() override;
    void drawContent(Painter& painter, const Look& look) override;

private:
    void onTouch(const Touch& touch);
    bool slideTo(double value); // rounds to whole steps; true if the value has changed
    void placeThumb();

    const Direction _direction;
    Range _range{0, 100, 0};
    double _step = 0;
    bool _live = true;
    std::unique_ptr<DisplayObject> _thumb;

    struct Drag {
        int finger;
        Point start;
        double before; // the value when the drag began
        bool taken = false;
    };
    std::optional<Drag> _drag;
};

}
