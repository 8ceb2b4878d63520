/*
 * Shows the score of a 15v15 challenge from the number of battles won.
 */
#include "game/features/arena/SeriesResultView.h"

#include "game/features/arena/ArenaRow.h"

namespace game::arena
{

SeriesResultView::SeriesResultView(ViewSignal& owner) : ResultOverlay(owner, "arena_result_15V15_2")
{
    press("btnReturn", ViewSignal::TYPE_BTN_DO);
}

void SeriesResultView::updateResult(const std::string& self, const std::string& enemy, int wins)
{
    // There is one battle per team, so 2 wins of 3 leave 1 loss, and an odd number rules out a
    // draw.
    const int losses = ARENA_15V15.teams - wins;
    showOutcome(wins > losses);
    write("selfName", self);
    write("value1", std::to_string(wins));
    write("enemyName", enemy);
    write("value2", std::to_string(losses));
}

}
