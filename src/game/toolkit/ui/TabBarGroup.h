#pragma once
#include "engine/controls/Button.h"
#include "game/services/core/ViewSignal.h"

namespace game::ui
{

// Makes tabs of the buttons of a layout. The selected one cannot be pressed, and looks like the layout's hover skin; the others look like
// its down skin.
class TabBarGroup : public engine::Listener
{
public:
    ViewSignal signal; // TYPE_SELECT_CHANGE with the button that was pressed

    void addButton(engine::Button* button);
    void setSelected(int index); // dispatches nothing
    int getSelected() const { return _selected; }
    int oldSelected() const { return _oldSelected; }
    void clearAll();

private:
    void onTriggered(engine::Button& button);

    std::vector<engine::Weak<engine::Button>> _buttons;
    int _selected = -1, _oldSelected = -1;
};

}
