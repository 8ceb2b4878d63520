/*
 * Moves the cells of the layout into a strip that scrolls sideways, by arrow or to bring a given
 * cell into view. Each button is bound to its cell's index before the cell is moved.
 */
#include "game/features/trials/HallOfTrialView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"

namespace game::trials
{

using namespace engine;

void HallOfTrialView::addToStage()
{
    build("challenge_list");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    get<Button>("btnArrowLeft")->triggered.add(this, [this](Button&) { showByIndex(-1); });
    get<Button>("btnArrowRight")->triggered.add(this, [this](Button&) { showByIndex(1); });

    _strip = place<ScrollContainer>("blank");
    _strip->setPolicies(ScrollContainer::AUTO, ScrollContainer::OFF);
    _strip->setLayout({.kind = Layout::ROW, .gap = 40, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    for (int index = 0; index < CELLS; ++index) {
        // The layout counts from 1: TOWER, with index 2, is "copy3".
        const std::string name = text("copy", index + 1);
        press(name + ".btn", ViewSignal::TYPE_BTN_START, index);
        if (index <= DREAM)
            for (const char* part : {".scr1", ".condition"}) get(name + part)->setVisible(false);
        Control* cell = get(name);
        // The cell leaves its old parent and is handed to the strip, which lays it out in its row.
        _strip->add(cell->parent()->take(cell));
    }
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HallOfTrialView::showByIndex(int steps)
{
    constexpr float STEP = 265;
    // From 300, one step leads to 565, or to the end if that comes sooner; from 100, a step back
    // stops at 0.
    _strip->setHorizontalPosition(std::clamp(_strip->position().x + STEP * float(steps), 0.f, _strip->largestPosition().x));
}

void HallOfTrialView::adjustForm(std::string_view, Control& control)
{
    if (control.parent() != _strip) return;
    const float largest = _strip->largestPosition().x, left = control.x();
    // Scrolls no further than needed to show the whole cell. With a strip 800 wide and a cell 225
    // wide at 900, positions from 325 to 900 are kept, and 0 becomes 325. The inner minimum keeps
    // the lower bound from passing the upper one when a cell is wider than the strip.
    const float whole = std::clamp(_strip->position().x, std::min(left + control.width() - _strip->width(), left), left);
    _strip->setHorizontalPosition(std::min(whole, largest));
}

}
