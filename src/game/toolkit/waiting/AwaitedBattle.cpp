/*
 * Turns the arriving rounds of a battle report into progress, and once enough have come, into the
 * opening of the battle.
 */
#include "game/toolkit/waiting/AwaitedBattle.h"

#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/waiting/WaitingSignal.h"

namespace game::waiting
{

void AwaitedBattle::arrived(int rounds, int of)
{
    if (_opened) return;
    const int roundId = std::max(rounds - 1, 0);
    _opened = isComplete() || opensWith(roundId);
    // With 5 rounds of 8, roundId is 4 and the progress 0.5.
    _progress->dispatch(WaitingSignal::TYPE_UPDATE_PROGRESS, _opened ? 1 : double(roundId) / std::max(of, 1));
    if (!_opened) return;
    _panels->close(ui::UILayerSignal::TYPE_SHOW_WAITING);
    open();
}

}
