/*
 * Builds the 5v5 battle screen, turns its close and return buttons into view signals, and
 * announces the finished screen last.
 */
#include "game/features/arena/Arena5v5BattleView.h"

#include "game/toolkit/widgets/BattleResultView.h"

namespace game::arena
{

void Arena5v5BattleView::addToStage()
{
    buildBattle("arena_fight_5V5", "arena_result_5V5");
    press("btnClose", ViewSignal::TYPE_BTN_QUICK);
    _result->press("btnReturn", ViewSignal::TYPE_BTN_CONTINUE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

}
