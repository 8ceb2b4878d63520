/*
 * Lets the player page through reputation levels, rise, and deal with tasks. Presses arrive in
 * onView and model changes in onModel; both lead to the same few redraws. A rise or a claim only
 * sends a request here, and the view changes when the model signals the result. Quick taps are
 * tracked so that one meant for a finished task doesn't open the next.
 */
#include "game/features/reputation/ReputationMediator.h"

#include "game/features/reputation/TaskKind.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::reputation
{

using namespace engine;
using network::GatewayReqSignal;
using S = ui::UILayerSignal;

// Names the line in both the bonus lookups and the rise request.
static constexpr int LINE = ReputationModel::GROWUP_ID;

void ReputationMediator::initialize()
{
    _signal->add(this, &ReputationMediator::onModel);
}

void ReputationMediator::onView(int code, const Payload& task)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        browse(_model->rows().level->id);
        updateProgress();
        return view->updateTasks(_model->getTasks());
    case ViewSignal::TYPE_BTN_ARROW_LEFT: return browse(_shownLevel - 1);
    case ViewSignal::TYPE_BTN_ARROW_RIGHT: return browse(_shownLevel + 1);
    case ViewSignal::TYPE_BTN_UPGRADE: return rise();
    case ViewSignal::TYPE_BTN_GET: return claim(*task.as<TaskVO>());
    case ViewSignal::TYPE_BTN_START: return goTo(*task.as<TaskVO>());
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(S::TYPE_SHOW_REPUTATION);
    }
}

void ReputationMediator::onModel(int code, const Payload&)
{
    switch (code) {
    case ReputationSignal::TYPE_GROW_UP_LEVEL:
        browse(_model->rows().level->id);
        view->showUpgradeSuccess();
        // A rise also changes the step, so the progress needs redrawing as well.
        [[fallthrough]];
    case ReputationSignal::TYPE_HORNOR_CHANGE: return updateProgress();
    case ReputationSignal::TYPE_REPUTATION_DELETE:
        _taps.add(0); // the next task has moved up beneath the finger: quick taps are not meant for it
        [[fallthrough]];
    case ReputationSignal::TYPE_INIT:
    case ReputationSignal::TYPE_NEW_TASK:
    case ReputationSignal::TYPE_TASK_MODIFY: return view->updateTasks(_model->getTasks());
    }
}

static tables::Properties bonusesAt(int level, auto& table)
{
    tables::Properties bonuses = table.getItemVO(LINE, level)->vecProp;
    // The values are zeroed and the entries kept, so level 0 lists the same properties as level 1.
    if (level == 0) // the table gives it the bonuses of level 1
        for (tables::PropertyValue& bonus : bonuses) bonus.value = 0;
    return bonuses;
}

void ReputationMediator::browse(int level)
{
    const auto row = _levels->getTBLByID(level);
    // An unknown id or one too far ahead leaves the page as it is: at level 3 the player can look
    // at 4, but not at 5. This also stops the arrows at both ends.
    if (!row || row->level > _model->rows().level->level + 1) return;
    _shownLevel = level;
    view->showReputation(*row);
    view->updateProp(bonusesAt(level, *_playerBonuses), bonusesAt(level, *_heroBonuses));
}

void ReputationMediator::updateProgress()
{
    view->updateProgress(_model->rows().step, _player->honor());
}

void ReputationMediator::rise()
{
    // Exactly enough is accepted: if 100 is needed, 99 gives the toast and 100 sends the request.
    if (_player->honor() < _model->rows().step->param1) return _flyWords->toast("声望不足，无法升星!");
    _requests->send(GatewayReqSignal::TYPE_REPUTATION_RISE, {LINE});
}

void ReputationMediator::claim(const TaskVO& task)
{
    // The tap is noted, but unlike in goTo it doesn't hold the action back.
    _taps.add(task.tbl.id);
    _requests->send(GatewayReqSignal::TYPE_TASK_GET, {task.tbl.id});
}

void ReputationMediator::goTo(const TaskVO& task)
{
    _taps.add(task.tbl.id);
    // Asked after the tap is added, so the tap itself counts.
    if (!_taps.areFor(task.tbl.id)) return;
    // Hides the open panels before the task's own one is shown. A kind of task without a panel
    // stops there, and the others get this panel's code as the previous one, for the way back.
    _panels->dispatch(S::TYPE_HIDEL_ALL, false);
    if (const auto panel = TaskKind::of(task.tbl.taskType).panel)
        _panels->dispatch(*panel, true, S::PARAM_RECORD_PREV, S::TYPE_SHOW_REPUTATION);
}

}
