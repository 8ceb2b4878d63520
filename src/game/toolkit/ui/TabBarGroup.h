#pragma once
#include "engine/controls/Button.h"
#include "game/services/core/ViewSignal.h"

namespace game::ui
{

// Makes tabs of the buttons of a layout: one is selected, and it cannot be pressed. The down skin of the layout is what a tab looks
// like while it waits, the hover skin what the selected one does.
class TabBarGroup : public engine::Listener
{
public:
    ViewSignal signal; // TYPE_SELECT_CHANGE with the button that was pressed

    void addButton(engine::Button* button);
    void setSelected(int index); // tells nobody
    int getSelected() const { return _selected; }
    int oldSelected() const { return _oldSelected; }
    void clearAll();

private:
    void onTriggered(engine::Button& button);

    std::vector<engine::Weak<engine::Button>> _buttons;
    int _selected = -1, _oldSelected = -1;
};

}
