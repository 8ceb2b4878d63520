#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Range.h"
#include "engine/controls/Theme.h"

namespace engine
{

// A thumb on a track, drawn along it by touch. Its background is the track. Upright ones have the lowest value at the foot.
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
    bool slideTo(double value); // in whole steps; whether that changed it
    void placeThumb();

    const Direction _direction;
    Range _range{0, 100, 0};
    double _step = 0;
    bool _live = true;
    std::unique_ptr<DisplayObject> _thumb;

    struct Drag {
        int finger;
        Point start;
        double before; // the value
        bool taken = false;
    };
    std::optional<Drag> _drag;
};

}
