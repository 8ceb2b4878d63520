/*
 * Moves a light over 21 cells to show a draw. startTreasue() starts run(), which repeats until the
 * server has answered; then beginLap() and stepLap() visit the wins in the ring, and stepSpecial()
 * the first three cells. _at carries the light's cell from one stage to the next.
 */
#include "game/features/lottery/DeepSeaTreasureView.h"

#include "engine/base/Text.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::lottery
{

using namespace engine;

static constexpr int CELLS = 21, SPECIAL = 3; // the first three cells are the special prizes
static constexpr Milliseconds STEP{250};

// Moves the cell's background image above its content.
static void frame(Control& cell)
{
    const auto* own = dynamic_cast<ui::AsyncImage*>(cell.background());
    if (!own) return;
    auto* above = cell.make<ui::AsyncImage>();
    above->setTouchable(false);
    above->setSize(cell.width(), cell.height());
    above->setTextureByIndex(own->index());
    // Comes last, since the index is read from the old background.
    ui::ControlFactory::disposeBackground(cell);
}

void DeepSeaTreasureView::addToStage()
{
    buildTreasure("bootybay_baozang",
                  {{"bg1.cost1", "panels/bootybay/bt_4"}, {"bg1.cost2", "panels/bootybay/bt_5"}, {"bg1.cost3", "panels/bootybay/bt_6"}});
    for (int k = 1; k <= CELLS; ++k) {
        const std::string cell = text("item", k);
        Control* light = get(cell + ".check");
        light->setTouchable(false);
        addCell(cell, "icon", light);
        frame(*get(cell));
    }
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void DeepSeaTreasureView::advance()
{
    // After cell 20 the light goes to 3, so the special cells are passed only on the way from a
    // start at 0.
    _at = _at + 1 < CELLS ? _at + 1 : SPECIAL;
}

void DeepSeaTreasureView::startTreasue()
{
    begin();
    light(_at);
    run();
}

void DeepSeaTreasureView::run()
{
    const auto step = [this, seen = 0](double count) mutable {
        // Moves once for each new whole number, however many frames show it. If none is skipped,
        // 65 moves from cell 0 end on cell 11.
        if (std::exchange(seen, int(count)) == int(count)) return;
        advance();
        light(_at);
    };
    tween(*container(), 5, Ease::CUBIC_OUT).number(0, 65, step).done(this, [this] {
        if (_awaiting) return run();
        if (answered())
            beginLap();
        else
            finish(ViewSignal::TYPE_DEEP_SEA_COMPLETE);
    });
}

void DeepSeaTreasureView::beginLap()
{
    _at = std::max(_at, SPECIAL); // if frames were dropped, the light may not have reached the ring yet
    int wins = 0;
    // The cell under the light is left out, as reach() takes it at once. With the light on 11 and
    // wins on 5, 11 and 18, two are left: the light goes on to 18, then round to 5.
    for (int cell = SPECIAL; cell < CELLS; ++cell) wins += cell != _at && won(cell);
    reach(_at);
    after(STEP, [this, wins] { stepLap(wins); });
}

void DeepSeaTreasureView::stepLap(int winsLeft)
{
    if (winsLeft > 0) {
        advance();
        reach(_at);
        after(STEP, [this, left = winsLeft - won(_at)] { stepLap(left); });
    } else if (won(0) || won(1) || won(2)) {
        after(STEP, [this] { stepSpecial(0); });
    } else {
        finish(ViewSignal::TYPE_DEEP_SEA_COMPLETE);
    }
}

void DeepSeaTreasureView::stepSpecial(int cell)
{
    // Cells 0, 1 and 2 are visited in turn, won or not. The light ends on 3, where the next draw
    // starts unless rewind() is called.
    _at = cell;
    if (cell == SPECIAL) return finish(ViewSignal::TYPE_DEEP_SEA_COMPLETE);
    reach(cell);
    after(STEP, [this, cell] { stepSpecial(cell + 1); });
}

}
