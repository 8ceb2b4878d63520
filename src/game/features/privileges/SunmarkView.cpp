/*
 * Builds a dialog of four frames from the table ROWS and fills each frame with a gift's reward.
 * The frame number indexes both ROWS and the reward slots. The slots are set in addToStage, which
 * announces itself last, so that a listener can fill the frames at once.
 */
#include "game/features/privileges/SunmarkView.h"

#include "engine/base/Text.h"
#include "engine/display/Image.h"
#include "game/mirror/gifts/GiftVO.h"

namespace game::privileges
{

using namespace engine;

// Keep the rows in the order of SunmarkView::Frame: GROW_UP is 1, so row 1 has "scr2" and the
// grow-up claim.
static constexpr struct {
    const char *box, *button;
    ViewSignal::Code claim;
} ROWS[] = {{"scr1", "scr1.btnlingqu", ViewSignal::TYPE_SUNMARK_GET_NEW_PLAYER},
            {"scr2", "scr2.btn144654", ViewSignal::TYPE_SUNMARK_GET_GROW_UP},
            {"scr3", "scr3.btn144654", ViewSignal::TYPE_SUNMARK_GET_DAILY},
            {"scr4", "scr4.btn144654", ViewSignal::TYPE_SUNMARK_GET_YEAR_DAILY}};

void SunmarkView::addToStage()
{
    buildDialog("sunmarkui");
    setBackground(shade(0.75f));
    for (size_t frame = 0; frame < FRAMES; ++frame) {
        _slots[frame] = {*get(ROWS[frame].box), "scrmask", false};
        press(ROWS[frame].button, ROWS[frame].claim);
    }
    press("btnclose", ViewSignal::TYPE_BTN_CLOSE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void SunmarkView::showGift(Frame frame, const gifts::GiftVO& gift)
{
    _slots[frame].show(gift.reward);
    auto* claim = get<Button>(ROWS[frame].button);
    claim->setText(""); // the button's image has the caption
    // Just a stat of 1 disables the button.
    claim->setEnabled(gift.stat() != 1);
}

void SunmarkView::showGrowUpLevel(int level)
{
    write("scr2.lbl162816", text(level, "级"));
}

}
