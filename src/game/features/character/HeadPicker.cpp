/*
 * Builds the picker from the boxes of its layout, one cell for each icon, and keeps the state of
 * each cell. The constructor finds the boxes and lays an image over each button.
 * setPlayerHeadList() then sets what is locked and what is in use, and touches move the choice.
 * Changes of state go through setState(), which also swaps the picture.
 */
#include "game/features/character/HeadPicker.h"

#include "engine/controls/ScrollContainer.h"
#include "game/toolkit/ui/AsyncImage.h"

#include <charconv>

namespace game::character
{

using namespace engine;

HeadPicker::HeadPicker()
{
    buildOnce("playerHead");
    Control* blank = get("blank");
    auto* area = place<ScrollContainer>("frame");
    area->setLayout({.kind = Layout::COLUMN, .align = Align::CENTRE});
    area->add(blank->parent()->take(blank));
    for (size_t i = 0; i < blank->count(); ++i) {
        auto* box = dynamic_cast<Box*>(blank->child(i));
        std::string name = box ? box->name() : "";
        // The id is in the name of the box: "head1100" gives 1100. Children that are no Box, or
        // have no "head" in their name, get no cell.
        const size_t at = name.find("head");
        if (at == name.npos) continue;
        name.erase(at, 4);
        int id = 0;
        std::from_chars(name.data(), name.data() + name.size(), id);
        addCell(*box, id);
    }
    press("btnClose", ViewSignal::TYPE_BTN_CONTINUE);
}

void HeadPicker::addCell(Control& box, int id)
{
    auto* button = get<Button>(box.name() + ".btn");
    auto* look = box.make<ui::AsyncImage>();
    // The image covers the button, so it must let touches through to it.
    look->setTouchable(false);
    look->move(button->x(), button->y());
    look->setSize(button->width(), button->height());
    _cells[id] = {button, look};
    button->triggered.add(this, [this, id](Button&) {
        if (!isLocked(id)) choose(id);
        signal.dispatch(ViewSignal::TYPE_BTN_GET, id);
    });
}

// Resets every cell first, which also clears an earlier choice. The current icon is chosen last
// and so shows as chosen even if it is missing from the unlocked list.
void HeadPicker::setPlayerHeadList(const std::vector<int>& unlocked, int current)
{
    for (auto& [id, cell] : _cells) setState(cell, std::ranges::find(unlocked, id) == unlocked.end() ? LOCKED : OPEN);
    choose(current);
}

void HeadPicker::choose(int chosen)
{
    // Touches only the new choice and the old one, so locked cells stay locked. An id without a
    // cell leaves nothing chosen.
    for (auto& [id, cell] : _cells)
        if (id == chosen || cell.state == CHOSEN) setState(cell, id == chosen ? CHOSEN : OPEN);
}

void HeadPicker::setState(HeadCell& cell, State state)
{
    cell.state = state;
    // The button's skins serve as the store of pictures. If the skin for this state is no
    // AsyncImage, the state changes but the picture stays.
    if (const auto* skin = dynamic_cast<ui::AsyncImage*>(cell.button->skin(Button::State(state))))
        cell.look->setTextureByIndex(skin->index());
}

}
