/*
 * Puts a small marker and a remembered visibility around an existing button, which stays the one
 * that is drawn.
 */
#include "game/ui/FunctionButton.h"

#include "engine/controls/Button.h"
#include "game/ui/CindralUIParser.h"

namespace game::ui
{

FunctionButton::FunctionButton(engine::Button* button)
    : _btn(button), _dot(CindralUIParser::getControlByName(button, "arrow")), _shown(button->visible())
{
    // A button without an "arrow" may carry a "dot" instead; with neither, showDot does nothing.
    if (!_dot) _dot = CindralUIParser::getControlByName(button, "dot");
    showDot(false);
}

void FunctionButton::showDot(bool show)
{
    if (_dot) _dot->setVisible(show);
}

void FunctionButton::show(bool shown)
{
    if (_shown == shown) return;
    _shown = shown;
    _btn->setVisible(shown);
}

}
