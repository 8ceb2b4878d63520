/*
 * Keeps one button of a group disabled as the selected tab. A press runs onTriggered(), which
 * finds the index, selects it and then signals, so listeners already read the new and the old
 * selection. Buttons are held weakly and may end before the group.
 */
#include "game/toolkit/ui/TabBarGroup.h"

namespace game::ui
{

using namespace engine;

static void swapOrShareSkins(Button& button, Button::State shown, Button::State source)
{
    if (button.skin(shown))
        button.swapSkins(shown, source);
    else
        button.shareSkin(shown, source);
}

void TabBarGroup::addButton(Button* button)
{
    // Going back to -1 also matters: without it setSelected() would ignore the index that was
    // selected last time.
    if (!_buttons.empty() && !_buttons.front()) clearAll(); // the tabs of the last showing have gone with it
    swapOrShareSkins(*button, Button::UP, Button::DOWN);
    swapOrShareSkins(*button, Button::DISABLED, Button::HOVER);
    button->triggered.add(this, &TabBarGroup::onTriggered);
    _buttons.push_back(button);
}

void TabBarGroup::setSelected(int index)
{
    if (index == _selected) return;
    _oldSelected = std::exchange(_selected, index);
    for (int i = 0; i < int(_buttons.size()); ++i)
        if (_buttons[size_t(i)]) _buttons[size_t(i)]->setEnabled(i != index);
}

void TabBarGroup::onTriggered(Button& button)
{
    const auto found = std::ranges::find(_buttons, &button, [](const auto& b) { return b.get(); });
    setSelected(int(found - _buttons.begin()));
    signal.dispatch(ViewSignal::TYPE_SELECT_CHANGE, &button);
}

void TabBarGroup::clearAll()
{
    for (const auto& b : _buttons)
        if (b) b->triggered.remove(this, &TabBarGroup::onTriggered);
    _buttons.clear();
    _selected = _oldSelected = -1;
}

}
