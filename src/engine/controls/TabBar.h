#pragma once
#include "engine/controls/Box.h"
#include "engine/controls/ToggleButton.h"

namespace engine
{

class Tab : public ToggleButton
{
public:
    explicit Tab(std::string text = {}, Themed themed = THEMED);
};

// A row of tabs, one of them selected. If the bar has been given a width, the tabs share it evenly.
class TabBar : public Box
{
public:
    explicit TabBar(const std::vector<std::string>& captions, Themed themed = THEMED);

    int selectedIndex() const { return _group.selectedIndex(); }
    void select(int index) { _group.select(index); }
    Signal<int>& selectionChanged = _group.selectionChanged;

protected:
    void arrange() override;

private:
    ToggleGroup _group;
};

}
