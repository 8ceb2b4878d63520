#pragma once

namespace engine
{
class Button;
class DisplayObject;
}

namespace game::ui
{

// A button that opens a feature, with its red dot: the child named "arrow" or "dot". A button without one never shows a dot.
class FunctionButton
{
public:
    explicit FunctionButton(engine::Button* button);

    engine::Button* btn() const { return _btn; }
    void showDot(bool show = true);
    void show(bool shown);
    bool shown() const { return _shown; } // also true while a folded menu hides the button

private:
    engine::Button* _btn;
    engine::DisplayObject* _dot;
    bool _shown;
};

}
