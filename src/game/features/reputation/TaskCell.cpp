/*
 * Shows one task and keeps it current: the constructor ties the buttons and the task's signal to
 * the cell, and setData() redraws the whole cell at whatever the task reports.
 */
#include "game/features/reputation/TaskCell.h"

#include "engine/base/Text.h"
#include "game/features/reputation/TaskKind.h"
#include "game/features/reputation/TaskVO.h"
#include "game/services/core/StringFormatting.h"

namespace game::reputation
{

using namespace engine;

TaskCell::TaskCell(ViewSignal& owner, TaskVO& task)
{
    buildOnce("uiReputation");
    press("btnGo", ViewSignal::TYPE_BTN_START, &task);
    press("btnGet", ViewSignal::TYPE_BTN_GET, &task);
    // Passes taps on with the task as payload. The lambda holds `owner` by reference, so that
    // signal must outlive the cell.
    signal.add(&task, [&owner](int code, const Payload& payload) { owner.dispatch(code, payload); });
    task.signal.add(this, [this, &task](int, const Payload&) { setData(task); });
    setData(task);
}

void TaskCell::setData(const TaskVO& task)
{
    const TaskKind& kind = TaskKind::of(task.tbl.taskType);
    const auto shown = [&](double number) { return kind.inTenThousands ? StringFormatting::formatNumber2a(number) : text(number); };
    // An unknown type has a null `before`, which must not be joined to a string: the target is
    // left empty.
    write("target", kind.before ? kind.before + shown(task.tbl.targetVal) + kind.after : "");
    write("progress", shown(task.value()) + "/" + shown(task.tbl.targetVal));
    write("prize", text("声望+", task.tbl.rewardHonor));
    get("btnGet")->setVisible(task.canGet());
    get("btnGo")->setVisible(!task.canGet() && kind.hasGo);
}

}
