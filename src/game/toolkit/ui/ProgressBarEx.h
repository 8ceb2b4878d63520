#pragma once
#include "engine/display/DisplayObject.h"

namespace engine
{
class Control;
class ProgressBar;
}

namespace game::ui
{

// A progress bar in a control of a layout. It moves to each new value.
class ProgressBarEx : public engine::Listener
{
public:
    // `container` holds the background and the fill, if the layout has one. Colour 0 makes a red life bar, any other the usual one.
    explicit ProgressBarEx(engine::Control* container = nullptr, int color = 0) : _container(container), _color(color) {}

    void setBkg(engine::Control* box) { _bkg = box; }
    void setFill(engine::Control* box); // puts the bar into this control
    engine::ProgressBar* prg() const { return _prg.get(); }

    void show(bool visible);
    bool isShow() const;
    void updateProgress(double value, bool reverse = true); // reverse false: before a smaller value the bar fills up, as at a new level
    void removeFromStage();                                 // takes the bar out of the control that it fills

private:
    engine::Weak<engine::Control> _container, _bkg, _fill;
    engine::Weak<engine::ProgressBar> _prg;
    int _color;
};

}
