/*
 * Plays a draw on the wheel in two phases. First the pointer spins and lights the sectors it
 * passes, until there is an answer and 2.2 seconds have gone by; then it turns on at an even pace
 * through the sectors that have won. In both phases turnTo() sets the angle and a loop lets
 * _sectorsPassed catch up with it, one sector at a time. If no answer comes, the draw ends after
 * the running spin.
 */
#include "game/features/lottery/LuckyTurntableView.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"

#include <numbers>

namespace game::lottery
{

using namespace engine;

static constexpr int SECTORS = 12, SECTOR = 30;
static constexpr int LEAD = 10; // a sector lights up this many degrees before the pointer stands on its middle
static constexpr Point HUB{43.5f, 122};

void LuckyTurntableView::addToStage()
{
    buildTreasure("bootybay_luck",
                  {{"bg1.scr1", "panels/bootybay/bt_1"}, {"bg1.scr2", "panels/bootybay/bt_2"}, {"bg1.scr3", "panels/bootybay/bt_3"}});
    for (int k = 1; k <= SECTORS; ++k) {
        const std::string sector = text("disk.check", k);
        addCell(sector, text("item", k), get(sector)->background()); // the sector's background image is its light
    }
    _pointer = get("pointer");
    _pointer->setPivot(HUB.x, HUB.y);
    _pointer->move(_pointer->x() + HUB.x, _pointer->y() + HUB.y);
    // The count outlives a draw, so the pointer returns to the sector where it last stopped.
    turnTo(sector() * SECTOR);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

int LuckyTurntableView::sector() const
{
    return _sectorsPassed % SECTORS;
}

void LuckyTurntableView::turnTo(double degrees)
{
    _angle = degrees;
    _pointer->setRotation(float(degrees * std::numbers::pi / 180));
}

bool LuckyTurntableView::atNextSector() const
{
    // Sector 0 has its middle at 0 degrees. With 2 sectors passed, the next middle is at 90, so
    // this holds from 80 degrees on.
    return _angle + LEAD >= (_sectorsPassed + 1) * SECTOR;
}

void LuckyTurntableView::startTreasue()
{
    begin();
    _spunEnough = false;
    after(Milliseconds(2200), [this] { _spunEnough = true; });
    spin();
}

void LuckyTurntableView::spin()
{
    // Drops the whole turns: a count of 27 becomes 3, and the spin starts from 90 degrees instead
    // of 810, which could lie beyond its target.
    _sectorsPassed = sector();
    const auto turn = [this](double degrees) {
        turnTo(degrees);
        const int before = _sectorsPassed;
        while (atNextSector()) { // one after another, so that a slow frame skips none
            ++_sectorsPassed;
            light(sector());
        }
        // The change to the second phase happens only as a new sector lights up, so the pointer
        // goes on from a sector just reached.
        if (_sectorsPassed == before || !answered() || !_spunEnough) return;
        stopTweens(*_pointer);
        turnToWins();
    };
    tween(*_pointer, 4, Ease::CUBIC_OUT).number(_sectorsPassed * SECTOR, 720 + SECTOR * Clock::random(SECTORS), turn).done(this, [this] {
        if (_awaiting) return spin();
        if (answered())
            turnToWins();
        else
            finish(ViewSignal::TYPE_LUCKY_COMPLETE);
    });
}

void LuckyTurntableView::turnToWins()
{
    // Finds the farthest winning sector less than a turn ahead, so that the others are passed on
    // the way. From sector 10 with wins at 1 and 4, steps falls from 11 to 6, which is sector 4.
    // It ends at 0 if no sector ahead has won.
    int steps = SECTORS - 1;
    while (steps > 0 && !won((_sectorsPassed + steps) % SECTORS)) --steps;
    // The loop below begins with the next sector, so the current one is treated here.
    reach(sector());
    const auto turn = [this](double degrees) {
        turnTo(degrees);
        while (atNextSector()) {
            ++_sectorsPassed;
            reach(sector());
        }
    };
    // Half a second for each sector: 6 steps take 3 seconds.
    tween(*_pointer, 6. * steps / SECTORS).number(_angle, (_sectorsPassed + steps) * SECTOR, turn).done(this, [this] {
        finish(ViewSignal::TYPE_LUCKY_COMPLETE);
    });
}

}
