/*
 * Keeps the selected state of toggle buttons and makes those of a group or parent exclude each
 * other. A change is stored first and announced afterwards; the listeners then deselect the
 * others, whose own signals come back here and find nothing more to deselect.
 */
#include "engine/controls/ToggleButton.h"

namespace engine
{

ToggleButton::ToggleButton(std::string text, Themed themed) : Button(std::move(text), UNTHEMED)
{
    Theme::apply(*this, themed);
}

void ToggleButton::setSelected(bool selected)
{
    if (_selected == selected) return;
    _selected = selected;
    changed();
    selectionChanged.dispatch(*this);
}

void ToggleButton::press()
{
    // A listener may destroy this button while the selection is announced, so the press goes on
    // only if it still exists.
    const Weak<ToggleButton> me = this;
    setSelected(!_selected || _staysSelected);
    if (me) Button::press();
}

Check::Check(std::string text, Themed themed) : ToggleButton(std::move(text), UNTHEMED)
{
    Theme::apply(*this, themed);
}

Radio::Radio(std::string text, Themed themed) : ToggleButton(std::move(text), UNTHEMED)
{
    setStaysSelected(true);
    selectionChanged.add(this, &Radio::excludeOthers);
    Theme::apply(*this, themed);
}

void Radio::excludeOthers(ToggleButton&)
{
    if (!selected() || !parent()) return;
    for (size_t i = 0; i < parent()->count(); ++i)
        if (auto* other = dynamic_cast<Radio*>(parent()->child(i)); other && other != this) other->setSelected(false);
}

void ToggleGroup::add(ToggleButton* button)
{
    _buttons.push_back(button);
    button->setStaysSelected(true);
    button->selectionChanged.add(this, &ToggleGroup::onChange);
    // A button that is already selected takes the selection over from the others.
    onChange(*button);
}

int ToggleGroup::selectedIndex() const
{
    const auto found = std::find_if(_buttons.begin(), _buttons.end(), [](const auto& b) { return b && b->selected(); });
    return found == _buttons.end() ? -1 : int(found - _buttons.begin());
}

void ToggleGroup::select(int index)
{
    const bool none = index < 0 || index >= int(_buttons.size());
    for (int i = 0; i < int(_buttons.size()); ++i)
        if (auto& b = _buttons[size_t(i)]; b && (none || i == index)) b->setSelected(!none);
}

void ToggleGroup::onChange(ToggleButton& button)
{
    if (button.selected())
        for (const auto& other : _buttons)
            if (other && other.get() != &button) other->setSelected(false);
    const int now = selectedIndex();
    // From 0 to 2: button 2 deselects button 0, whose nested call finds 2 and announces it; the
    // outer call then finds 2 already announced and stays silent.
    if (std::exchange(_announcedIndex, now) != now) selectionChanged.dispatch(now);
}

}
