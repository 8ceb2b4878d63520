/*
 * Joins the grow-up level, the player's honor, the session and the server's task records into
 * signals about reputation. The listeners set up in initialize() all go through tell(), which
 * refreshes _rows and dispatches them once the tasks have arrived and the level is known. Records
 * enter through addInitTask(), also for new and modified tasks, so whichever comes first opens
 * that gate. tellDot() works from the rows that tell() filled last and from the current tasks.
 */
#include "game/features/reputation/ReputationModel.h"

#include "game/mirror/player/GrowUpModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/SessionSignal.h"

namespace game::reputation
{

using namespace engine;

void ReputationModel::initialize()
{
    _growUp = &_growUps->getGrowUpById(GROWUP_ID);
    _growUp->maxLevel = MAX_LEVEL;
    _growUp->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_GROW_UP_LEVEL) tell(ReputationSignal::TYPE_GROW_UP_LEVEL);
    });
    _player->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_PLAYER_HONOR) tell(ReputationSignal::TYPE_HORNOR_CHANGE);
    });
    _signal->add(this, [this](int code, const Payload&) {
        if (code == ReputationSignal::TYPE_REQUEST_SHOW) tell(ReputationSignal::TYPE_INIT);
    });
    _session->add(this, [this](int code, const Payload&) {
        if (code == network::SessionSignal::TYPE_CONNECTING) _levelAwaited = true;
        // This query follows the one for the levels. So they have come, even if they were pushed after the reply to their own.
        if (code != network::SessionSignal::TYPE_DAILY_USES_QUERIED) return;
        // Has to come before tell(), which would otherwise still hold back a level of 0.
        _levelAwaited = false;
        tell(ReputationSignal::TYPE_INIT);
    });
}

void ReputationModel::tell(ReputationSignal::Code code)
{
    // A level of 1 or more passes even during a login. A level of 0 passes only while none is
    // awaited.
    const bool levelKnown = _growUp->level() > 0 || !_levelAwaited;
    if (!_tasksArrived || !levelKnown) return;
    _growUp->setGrowUpLevel(_growUp->level());
    _rows.level = _levels->getTBLByID(_growUp->growUpLevel());
    _rows.step = _growUp->tblBase;
    // A level without a table row dispatches nothing, but the dot is still brought up to date.
    if (_rows.level) _signal->dispatch(code, &_rows);
    tellDot();
}

void ReputationModel::tellDot()
{
    if (!_tasksArrived) return;
    // With param1 at 500, an honor of 499 leaves the dot to the tasks, and 500 lights it. Without
    // a next step, honor cannot light it.
    const bool canRise = _growUp->growUpLevel() > 0 && _rows.step && _player->honor() >= _rows.step->param1;
    _dots->dispatch(ShowNewSignal::TYPE_NEW_REPUTATION,
                    canRise || std::ranges::any_of(_tasks, [](const auto& task) { return task.second.canGet(); }));
}

std::vector<TaskVO*> ReputationModel::getTasks()
{
    std::vector<TaskVO*> all;
    for (auto& [id, task] : _tasks) all.push_back(&task);
    // The id settles ties: type 2 with id 7 comes before type 3 with id 1, and after type 2 with
    // id 4.
    std::ranges::sort(all, {}, [](const TaskVO* task) { return std::pair(task->tbl.taskType, task->tbl.id); });
    return all;
}

void ReputationModel::addInitTask(const Record& tasks)
{
    // Records whose id has no table row are skipped. try_emplace() keeps a task that is already
    // there and parse() updates it in place, so pointers from getTasks() and listeners on the task
    // stay valid.
    for (const Record& record : tasks.items())
        if (const auto row = _taskRows->getTBLById(record["taskId"].integer()))
            _tasks.try_emplace(row->id, *row).first->second.parse(record);
    // exchange() sets the flag before tell() tests it, and returns the old value, so that
    // TYPE_INIT is told here for the first arrival and not for later ones.
    if (!std::exchange(_tasksArrived, true)) tell(ReputationSignal::TYPE_INIT);
    tellDot();
}

void ReputationModel::addNewTask(const Record& tasks)
{
    addInitTask(tasks);
    _signal->dispatch(ReputationSignal::TYPE_NEW_TASK);
}

void ReputationModel::addModifyTask(const Record& tasks)
{
    addInitTask(tasks);
    _signal->dispatch(ReputationSignal::TYPE_TASK_MODIFY);
}

void ReputationModel::addDeleteTask(const Record& tasks)
{
    for (const Record& record : tasks.items())
        if (auto gone = _tasks.extract(record["taskId"].integer())) {
            // extract() has taken the task out of the map, but `gone` keeps it alive during the
            // dispatch. Listeners can still read it, and must not keep the pointer.
            _signal->dispatch(ReputationSignal::TYPE_REPUTATION_DELETE, &gone.mapped());
            tellDot();
        }
}

void ReputationModel::clearForLogout()
{
    _tasks.clear();
    // Closes the gate again: the next addInitTask() tells TYPE_INIT anew.
    _tasksArrived = false;
}

}
