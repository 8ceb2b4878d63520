#pragma once
#include "engine/controls/Button.h"

namespace engine
{

// A button that is selected or not; each press changes it.
class ToggleButton : public Button
{
public:
    explicit ToggleButton(std::string text = {}, Themed themed = THEMED);

    bool selected() const { return _selected; }
    void setSelected(bool selected);
    Signal<ToggleButton&> selectionChanged; // by a press or by code

    void setStaysSelected(bool stays) { _staysSelected = stays; } // a press selects it, but does not deselect it

protected:
    void press() override;
    bool showsSelected() const override { return _selected; }

private:
    bool _selected = false, _staysSelected = false;
};

// A box to tick, with a caption.
class Check : public ToggleButton
{
public:
    explicit Check(std::string text = {}, Themed themed = THEMED);
};

// One of several that exclude each other: those in the same parent.
class Radio : public ToggleButton
{
public:
    explicit Radio(std::string text = {}, Themed themed = THEMED);

private:
    void excludeOthers(ToggleButton&);
};

// Keeps at most one of its toggle buttons selected, wherever they stand.
class ToggleGroup : public Listener
{
public:
    void add(ToggleButton* button);
    int selectedIndex() const; // in the order of adding; -1: none
    void select(int index);    // an index without a button selects none
    Signal<int> selectionChanged;

private:
    void onChange(ToggleButton& button);

    std::vector<Weak<ToggleButton>> _buttons;
    int _announcedIndex = -1;
};

}
