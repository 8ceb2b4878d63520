/*
 * Keeps one installed theme and runs its look for a control's exact class; without a theme or a
 * matching look, the control stays untouched.
 */
#include "engine/controls/Theme.h"

namespace engine
{

static std::shared_ptr<const Theme> theTheme;

void Theme::install(Theme theme)
{
    theTheme = std::make_shared<const Theme>(std::move(theme));
}

void Theme::remove()
{
    theTheme.reset();
}

void Theme::apply(std::type_index type, void* control)
{
    const std::shared_ptr<const Theme> theme = theTheme; // kept alive, as the function may install another theme
    if (!theme) return;
    if (const auto look = theme->_looks.find(type); look != theme->_looks.end()) look->second(control);
}

}
