/*
 * Runs the screen of the big grid adventure on top of what LotteryMediator does. It asks for the
 * progress at the start and at each new day, passes the server's results to the board, and renews
 * the countdown every second.
 */
#include "game/features/lottery/LatticeBigAdventureMediator.h"

#include "engine/base/Clock.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/network/ServerTimeModel.h"

namespace game::lottery
{

using namespace engine;

LatticeBigAdventureMediator::LatticeBigAdventureMediator()
    : LotteryMediator(Injector::current().get<LatticeBigAdventureModel>(), ui::UILayerSignal::TYPE_SHOW_LATTICE_BIG_ADVENTURE)
{
}

void LatticeBigAdventureMediator::initialize()
{
    LotteryMediator::initialize();
    _ticks->add(this, [this](int code, const Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_SECONDS) countDown();
        if (code == network::ServerTimeSignal::TYPE_TIME_DAY) _model->requetData(); // the progress starts anew each day
    });
    _model->requetData();
}

void LatticeBigAdventureMediator::onView(int code, const Payload& payload)
{
    if (code == ViewSignal::TYPE_ADDED_TO_STAGE) {
        // The board gets its prizes through this function, and has it before the base class
        // handles the same code.
        screen().setBoard(_model->gridAdventure, [model = _model.get()](int cell) { return model->prize(cell); });
        // Fills in the time at once instead of waiting for the next second.
        countDown();
    }
    LotteryMediator::onView(code, payload);
}

void LatticeBigAdventureMediator::onLottery(int code, const Payload& payload)
{
    switch (code) {
    case LotterySignal::TYPE_BIG_ADVENTURE_INIT: return screen().initLattice();
    case LotterySignal::TYPE_BUY_BIG_ADVENTURE_SUCCESS: return screen().addAdventureResult(payload);
    default: return LotteryMediator::onLottery(code, payload);
    }
}

void LatticeBigAdventureMediator::countDown()
{
    // A day ahead with the time set to zero is the coming midnight: at 22:30 that leaves 5400
    // seconds. The clock counts in milliseconds, hence the division.
    LocalTime midnight = Clock::local(_clock->date() + 24 * 3600e3);
    midnight.hour = midnight.minute = midnight.second = 0;
    screen().refreshCountDown(TimeFormatting::formatterTime3((Clock::fromLocal(midnight) - _clock->date()) / 1000, true));
}

}
