#pragma once
#include "engine/display/DisplayObject.h"

namespace engine
{
class Control;
class ProgressBar;
}

namespace game::ui
{

// A progress bar in the fill box of a layout, which moves to its values.
class ProgressBarEx : public engine::Listener
{
public:
    // The container holds all of it, where there is one. Colour 0 makes a red bar of life, any other the usual one.
    explicit ProgressBarEx(engine::Control* container = nullptr, int color = 0) : _container(container), _color(color) {}

    void setBkg(engine::Control* box) { _bkg = box; }
    void setFill(engine::Control* box); // which the bar fills
    engine::ProgressBar* prg() const { return _prg.get(); }

    void show(bool visible);
    bool isShow() const;
    void updateProgress(double value, bool reverse = true); // otherwise a smaller value fills the bar first
    void removeFromStage();                                 // takes the bar out of its box

private:
    engine::Weak<engine::Control> _container, _bkg, _fill;
    engine::Weak<engine::ProgressBar> _prg;
    int _color;
};

}
