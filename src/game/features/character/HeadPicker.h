#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::ui
{
class AsyncImage;
}

namespace game::character
{

// All head icons, each open, chosen or locked. A touch on one raises TYPE_BTN_GET with its id, and chooses it unless it is locked.
class HeadPicker : public ui::UIView
{
public:
    HeadPicker();

    void setPlayerHeadList(const std::vector<int>& unlocked, int current);
    bool isLocked(int id) const { return _cells.at(id).state == LOCKED; }

private:
    // Each state is shown by one skin of the cell's button.
    enum State { OPEN = engine::Button::UP, CHOSEN = engine::Button::HOVER, LOCKED = engine::Button::DOWN };
    struct HeadCell {
        engine::Button* button;
        ui::AsyncImage* look;
        State state = OPEN;
    };
    void addCell(engine::Control& box, int id);
    void choose(int id);
    static void setState(HeadCell& cell, State state);

    std::map<int, HeadCell> _cells; // by icon
};

}
