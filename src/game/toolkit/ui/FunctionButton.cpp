/*
 * Switches a button and its dot on and off, acting only on a real change.
 */
#include "game/toolkit/ui/FunctionButton.h"

#include "engine/base/Tween.h"
#include "engine/controls/Button.h"
#include "game/toolkit/ui/CindralUIParser.h"

namespace game::ui
{

using namespace engine;

FunctionButton::FunctionButton(Button* button)
    : _btn(button), _dot(CindralUIParser::getControlByName(button, "arrow")), _shown(button->visible())
{
    if (!_dot) _dot = CindralUIParser::getControlByName(button, "dot");
    if (!_dot) return;
    _dot->setVisible(false);
    // With the pivot in its centre the dot grows from the middle. The move makes up for the shift:
    // a dot of 20 by 20 at (50, 5) goes to (60, 15) and looks unmoved.
    _dot->setPivot(_dot->width() / 2, _dot->height() / 2);
    _dot->move(_dot->x() + _dot->pivotX(), _dot->y() + _dot->pivotY());
}

void FunctionButton::showDot(bool show)
{
    if (!_dot || _dot->visible() == show) return;
    _dot->setVisible(show);
    // A bounce still running would go on changing the scale set next.
    stopTweens(*_dot);
    _dot->setScale(show ? 0.3f : 1);
    if (show) tween(*_dot, 0.4, Ease::BOUNCE_OUT).to(SCALE_X, 1).to(SCALE_Y, 1); // it catches the eye
}

void FunctionButton::show(bool shown)
{
    if (_shown == shown) return;
    _shown = shown;
    _btn->setVisible(shown);
}

}
