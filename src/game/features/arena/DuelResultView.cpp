/*
 * Turns the damage of two fighters into a verdict, two counting numbers and two bars.
 * updateResult() works out both shares together, then countUp() animates each side, finding its
 * controls by the side's number, 1 or 2.
 */
#include "game/features/arena/DuelResultView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/battle/CombatDamageVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::arena
{

using namespace engine;

DuelResultView::DuelResultView(ViewSignal& owner) : ResultOverlay(owner, "arena_result_1V1")
{
    press("btnOK", ViewSignal::TYPE_BTN_CONTINUE);
}

void DuelResultView::updateResult(battle::CombatDamageVO& damage)
{
    // A side without rows counts as a default fighter, so the names and sums below need no test
    // for it.
    const auto first = [](const battle::CombatDamageVO::Rows& rows) { return rows.empty() ? battle::CombatDamageSingleVO() : *rows[0]; };
    const auto own = first(damage.getBattleOutputA()), enemy = first(damage.getBattleOutputB());
    showOutcome(damage.win == 1);
    write("selfName", own.name);
    write("enemyName", enemy.name);
    const double total = own.value + enemy.value;
    // Whole ten-thousandths make the two shares add up to one: damage of 1 against 2 gives 3333
    // parts, shown as 0.3333 and 0.6667.
    const double parts = total > 0 ? std::clamp(std::floor(own.value * 10000 / total), 0.0, 10000.0) : 0;
    countUp(1, own.value, parts / 10000);
    countUp(2, enemy.value, (10000 - parts) / 10000);
}

void DuelResultView::countUp(int side, double damage, double share)
{
    Label* label = get<Label>(text("value", side));
    const auto show = [=](double done) {
        label->setText(text(std::floor(damage * done), "(", StringFormatting::formatPercentage(share * done), ")"));
    };
    show(0);
    // A count still running from an earlier result would go on writing into the same label.
    stopTweens(*label);
    ui::TweenMgr::tweenArray(*label, 1, 0, show, SECONDS);
    grow(*get<ProgressBar>(text("damage", side)), share);
}

}
