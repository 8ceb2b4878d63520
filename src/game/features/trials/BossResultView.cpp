/*
 * Fills the result list with a row for the team's total and then one for each fighter, up to a
 * limit from the constants table. The constructor prepares the button and an empty list, and
 * updateResult() shows the overlay and builds the rows anew, so it can be called again.
 */
#include "game/features/trials/BossResultView.h"

#include "engine/base/Injector.h"
#include "engine/base/Text.h"
#include "game/features/trials/BossMode.h"
#include "game/mirror/battle/CombatDamageVO.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/cells/DamageStatisticsCell.h"

namespace game::trials
{

using namespace engine;

BossResultView::BossResultView(ViewSignal& owner, const BossMode& mode) : ResultOverlay(owner, mode.resultLayout), _mode(mode)
{
    press(mode.resultButton, ViewSignal::TYPE_BTN_CONTINUE);
    if (mode.hiddenNote) get(mode.hiddenNote)->setVisible(false);
    _list = place<ScrollContainer>("scr155246");
    cells::BattleOutputCell::enlarge(*_list, 1.8f);
    _list->setLayout({.kind = Layout::COLUMN, .gap = 4});
}

void BossResultView::updateResult(battle::CombatDamageVO& table)
{
    constexpr double STAGGER = 0.05;
    if (_mode.showsOutcome)
        showOutcome(table.win == 1);
    else
        setVisible(true);
    _list->removeAll();
    const auto addRow = [this](const std::string& name) {
        auto* row = _list->make<cells::BattleOutputCell>(_list->width());
        // The new row is already counted, so 1 is taken off: the total gets index 0 and the first
        // fighter 1.
        row->updateName(name, int(_list->count()) - 1);
        return row;
    };
    cells::BattleOutputCell* total = addRow("总和");
    total->updateValue(text(Record(table.allDamageSelf()).integer64()), "(100.00%)");
    grow(total->prgBar(), 1, STAGGER);

    const int most = Injector::current().get<tables::StcConstDefineModel>().maxDamageCount();
    int place = 0;
    for (const battle::CombatDamageSingleVO* fighter : table.getBattleOutputA()) {
        // Fighters past the limit are left out in the order of the table, but the total above
        // still includes their damage.
        if (++place > most) break;
        cells::BattleOutputCell* row = addRow(fighter->name);
        row->updateValue("0", "0");
        // Each row starts 0.05 seconds after the one before, the third at 0.15. Until then it
        // shows the zeros set above.
        row->countTo(fighter->value, fighter->perShowNumber, SECONDS, STAGGER * place);
        grow(row->prgBar(), fighter->perProgress, STAGGER * place);
    }
}

}
