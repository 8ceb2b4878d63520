/*
 * Fills two columns of score rows from a CombatDamageVO. The constructor binds the rows to the
 * layout's controls once; updateResult() refills them in place and so can be called again.
 */
#include "game/toolkit/widgets/BattleResultView.h"

#include "engine/base/Text.h"
#include "game/mirror/battle/CombatDamageVO.h"

namespace game::widgets
{

static constexpr int ROWS = 5; // of a side

BattleResultView::BattleResultView(ViewSignal& owner, const std::string& layout) : ResultOverlay(owner, layout)
{
    for (int i = 1; i <= ROWS; ++i) {
        _enemies.emplace_back(*get(engine::text("progress", i)), 1);
        _own.emplace_back(*get(engine::text("progress", ROWS + i)), -1);
    }
}

static void list(std::vector<BattleScore>& rows, const battle::CombatDamageVO::Rows& scores)
{
    // Rows without a score are hidden, and scores beyond the rows are dropped. The delays run from
    // 0.05 to 0.25 seconds, so the bars start one after another.
    for (size_t i = 0; i < rows.size(); ++i)
        if (i < scores.size())
            rows[i].show(*scores[i], 0.05 * double(i + 1));
        else
            rows[i].hide();
}

void BattleResultView::updateResult(battle::CombatDamageVO& damage)
{
    showOutcome(damage.win == 1);
    list(_own, damage.getBattleOutputA());
    list(_enemies, damage.getBattleOutputB());
}

}
