/*
 * Shows the board and plays a draw as a chain of stages, each started from the callback of the one
 * before: the hand spins until the wait is over, the dice appear, the hand settles on the last
 * die, and the flag walks. While _playing is set, initLattice leaves the board alone, so a push of
 * new progress doesn't make the flag jump. The walk consults that progress only at the last cell,
 * to learn where the next round goes on. setBoard must have been called before the board is drawn.
 */
#include "game/features/lottery/LatticeBigAdventureView.h"

#include "engine/base/Text.h"
#include "game/features/lottery/GridAdventureVO.h"
#include "game/features/lottery/LatticeAdventureItem.h"
#include "game/mirror/state/BagVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/DigitalGroup.h"

#include <numbers>

namespace game::lottery
{

using namespace engine;

static constexpr int CELLS = 100;
static constexpr size_t MOST_FACES = 5;
static constexpr double SPIN_SECONDS = 0.48, SETTLE_SECONDS = 0.4, TURN = 2 * std::numbers::pi;
static constexpr Milliseconds STEP{24};

void LatticeBigAdventureView::addToStage()
{
    buildLottery("bootybay_gezi", {{"btn1", 1}, {"btn2", 5}},
                 {{"grid.scr1", "panels/bootybay/bt_7"}, {"grid.scr2", "panels/bootybay/bt_8"}});
    _cells.clear();
    for (int k = 1; k <= CELLS; ++k) _cells.push_back(place<LatticeAdventureItem>(text("item", k), k, k == CELLS));
    _flag = make<ui::AsyncImage>();
    _flag->setName("flag");
    _flag->setTouchable(false);
    _flag->setTextureByIndex("panels/gridAdventure/image008");
    // placeFlag centres the flag by its own size, so it has to run again when that size changes.
    _flag->resized.add(this, [this](Control&) { placeFlag(); });
    _diceLayer = make<Box>();
    _diceLayer->setTouchable(false);
    _diceLayer->setSize(width(), height());
    _diceLayer->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _dialHand = get("disk2");
    _dialHand->setPivot(_dialHand->width() / 2, _dialHand->height() / 2);
    // The position refers to the pivot, so adding the pivot keeps the hand where the layout put
    // it.
    _dialHand->move(_dialHand->x() + _dialHand->pivotX(), _dialHand->y() + _dialHand->pivotY());
    _round = place<ui::DigitalGroup>("turns.value", 17.f, 20.f);
    _position = place<ui::DigitalGroup>("pos.value", 17.f, 20.f);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void LatticeBigAdventureView::setBoard(const GridAdventureVO& progress, PrizeOf prizeOf)
{
    _progress = &progress;
    _prizeOf = std::move(prizeOf);
    initLattice();
}

void LatticeBigAdventureView::initLattice()
{
    if (_playing) return;
    standOn(_progress->value());
    drawCells(_at);
    updateRound();
}

// Asks for each prize anew, because the prizes depend on the round.
void LatticeBigAdventureView::drawCells(int passed)
{
    for (int k = 1; k <= CELLS; ++k) _cells[size_t(k - 1)]->show(_prizeOf(k), k <= passed);
}

void LatticeBigAdventureView::standOn(int cell)
{
    // 0 means that the player stands before the first cell; the flag is then hidden.
    _at = std::clamp(cell, 0, CELLS);
    _position->updateDigital(text(_at), ui::DigitalGroup::NONE, "num_3_");
    _flag->setVisible(_at > 0);
    placeFlag();
}

void LatticeBigAdventureView::placeFlag()
{
    if (_at == 0) return;
    layOut(); // the document may arrange the cells in rows
    const Rect cell = _cells[size_t(_at - 1)]->areaIn(*this);
    _flag->move(cell.x + (cell.width - _flag->width()) / 2, cell.y - _flag->height() / 2);
}

void LatticeBigAdventureView::updateRound()
{
    _round->updateDigital(text(std::max(_progress->round(), 0) + int64_t(1)), ui::DigitalGroup::NONE, "num_3_");
}

void LatticeBigAdventureView::startTreasue()
{
    // This must come before begin(), which sets _playing and would make initLattice return at
    // once.
    initLattice(); // if the last walk ended on the last cell, the board still shows the old round
    begin();
    // Without this, a draw that times out would show the dice of the draw before.
    _dice = {};
    spin();
}

void LatticeBigAdventureView::spin()
{
    _dialHand->setRotation(0);
    // Four whole turns end where they began, so a repeat shows no jump. The reply is looked at
    // only between spins; if the wait is over and there are no dice, the draw is cancelled.
    tween(*_dialHand, SPIN_SECONDS).to(ROTATION, 4 * TURN).done(this, [this] {
        if (_awaiting) return spin();
        if (_dice.size())
            showDice();
        else
            cancelAdventure();
    });
}

void LatticeBigAdventureView::addAdventureResult(const Record& dice)
{
    _dice = dice;
    _awaiting = false;
}

void LatticeBigAdventureView::showDice()
{
    _goal = _from = _at;
    // The sum may pass the board's end: from cell 97, dice 2 and 6 give 105. All dice count here,
    // though at most MOST_FACES are drawn below.
    for (const Record& die : _dice.items()) _goal += die.integer();
    auto* strip = _diceLayer->make<Box>();
    strip->setBackground(shade(0.75f)); // so that the dice stand out from the cells beneath
    strip->setLayout({.kind = Layout::ROW, .gap = 8, .padding = {12, 12, 12, 12}});
    for (size_t i = 0; i < std::min(_dice.size(), MOST_FACES); ++i) {
        auto* face = strip->make<ui::AsyncImage>();
        face->setName("die");
        face->setTextureByIndex(text("panels/gridAdventure/num_1_", _dice[i].integer()));
    }

    // A last die of 3 gives 0, a 2 gives 1 and a 4 gives 5 sixths. spin() comes here only with at
    // least one die, so the index is valid.
    const int sixths = (9 - _dice[_dice.size() - 1].integer()) % 6; // clockwise from the top, the dial shows 3, 2, 1, 6, 5, 4
    _dialHand->setRotation(0);
    if (sixths == 0) return walk();
    tween(*_dialHand, SETTLE_SECONDS).to(ROTATION, TURN * sixths / 6).done(this, [this] { walk(); });
}

void LatticeBigAdventureView::walk()
{
    _rests = _at > 0;
    _walk = every(STEP, &LatticeBigAdventureView::step);
}

void LatticeBigAdventureView::step()
{
    if (_rests) {
        _rests = false;
    } else {
        standOn(_at + 1);
        LatticeAdventureItem& cell = *_cells[size_t(_at - 1)];
        BagVO* prize = cell.prize();
        cell.show(prize, true);
        if (prize) showWin(*static_cast<Control*>(cell.parent()), prize->tbl->getName(), prize->itemCount());
    }
    // Tested before the end of the board, so a goal of exactly 100 finishes there and starts no
    // new round.
    if (_at == _goal) return finish();
    if (_at < CELLS) return;
    if (_progress->value() == _from) return finish(); // the push about the new round is still to come, and will redraw the board
    drawCells(0);
    _at = 0;
    // The server's cell replaces the sum of the dice: with a goal of 105 and a pushed value of 5,
    // the flag restarts at 0 and walks to 5. The lower bound is 1 because step() moves before it
    // compares, and would miss a goal of 0.
    _goal = std::clamp(_progress->value(), 1, CELLS);
}

void LatticeBigAdventureView::finish()
{
    stop(_walk);
    stopTweens(*_dialHand);
    // Cleared before the signal goes out, so that its handlers find the screen free again.
    _playing = false;
    _diceLayer->removeAll();
    updateRound();
    signal.dispatch(ViewSignal::TYPE_LUCKY_COMPLETE);
}

// Ends the lottery draw without a walk. The board is updated, as the server may have moved the player all the same.
void LatticeBigAdventureView::cancelAdventure()
{
    // finish() has to come first, as initLattice does nothing while _playing is set.
    finish();
    initLattice();
}

}
