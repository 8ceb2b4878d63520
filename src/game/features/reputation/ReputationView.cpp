/*
 * Draws the reputation screen: the badge of a level, the honor on the way to the next, the bonuses
 * and the list of tasks. addToStage() creates the controls that the other methods use, so it has
 * to run before them; it dispatches TYPE_ADDED_TO_STAGE last, when a listener can already fill the
 * screen. The task cells receive the screen's own signal, so their taps leave by the same way as
 * those of its buttons.
 */
#include "game/features/reputation/ReputationView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/reputation/TaskCell.h"
#include "game/features/reputation/TaskVO.h"
#include "game/mirror/state/PropertyType.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::reputation
{

using namespace engine;

static constexpr size_t BONUS_LINES = 4;

// Endurance is shown as the life it gives, its value times LIFE_OF_ENDURANCE. The minimum attack
// gets a plain label for attack in place of the one from ATTR_KEY().
static std::string bonusText(const tables::PropertyValue& bonus)
{
    if (bonus.key == PropertyType::PROPERTY_PROP_ENDU) return text("生命值 +", bonus.value * PropertyType::LIFE_OF_ENDURANCE);
    const std::string_view label = bonus.key == PropertyType::PROPERTY_ATTACK_MIN ? "攻击力" : PropertyType::ATTR_KEY(bonus.key);
    return text(label, " +", PropertyType::getAttributeByType(bonus.key, bonus.value));
}

void ReputationView::addToStage()
{
    build("reputation");
    _badge.emplace(*get("blank1"), 8.f);
    _success = widgets::SuccessEffect::over(*get("blank1.pic"));
    _tasks = place<ScrollContainer>("blank2.targetList");
    _tasks->setLayout({.kind = Layout::COLUMN, .gap = 8});
    press("back", ViewSignal::TYPE_BTN_CLOSE);
    press("btnUpgrade", ViewSignal::TYPE_BTN_UPGRADE);
    press("btnLeft", ViewSignal::TYPE_BTN_ARROW_LEFT);
    press("btnRight", ViewSignal::TYPE_BTN_ARROW_RIGHT);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void ReputationView::updateProgress(const tables::TBLGrowUpBaseVO* step, int honor)
{
    // No further step fills the bar, and a requirement of 0 empties it instead of dividing by
    // zero. An honor of 150 towards 600 gives 0.25.
    const double reached = !step ? 1 : step->param1 > 0 ? double(honor) / step->param1 : 0;
    write("blank1.progress.detail", text("声望：", honor, step ? text("/", step->param1) : ""));
    ui::ControlFactory::barIn(*get("blank1.progress.fill")).setValue(reached);
    get("btnUpgrade.dot")->setVisible(step && honor >= step->param1);
    get("btnUpgrade")->setEnabled(step);
}

void ReputationView::updateProp(const tables::Properties& player, const tables::Properties& heroes)
{
    showBonuses("addition1", player);
    showBonuses("addition2", heroes);
}

void ReputationView::showBonuses(const std::string& box, const tables::Properties& bonuses)
{
    // Writes all four lines, prop1 to prop4, even for fewer bonuses: with two, the last two are
    // emptied, so that nothing of the level shown before remains.
    for (size_t i = 0; i < BONUS_LINES; ++i) write(text(box, ".prop", i + 1), i < bonuses.size() ? bonusText(bonuses[i]) : "");
}

void ReputationView::updateTasks(const std::vector<TaskVO*>& tasks)
{
    // A cell is bound to its task for life, so a new list needs new cells.
    _tasks->removeAll();
    for (TaskVO* task : tasks) _tasks->make<TaskCell>(signal, *task)->setName(text("task", task->tbl.id));
}

void ReputationView::showUpgradeSuccess()
{
    _success->play();
}

}
