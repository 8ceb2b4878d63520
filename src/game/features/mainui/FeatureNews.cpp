/*
 * Works out which buttons and dots for news the main screen shows, from server messages and
 * changes of the player. Each message updates the groups, boxes, gifts or tasks kept here, and a
 * tell method then derives the state from them and dispatches it. _giftsKnown and _reputationKnown
 * hold back news caused by other changes until the first gifts or tasks have come. initialize()
 * subscribes to those other changes, and clearForLogout() resets data and flags together.
 */
#include "game/features/mainui/FeatureNews.h"

#include "game/mirror/player/GrowUpModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"

namespace game::mainui
{

using namespace engine;
using Gifts = tables::StcGiftModel;

static constexpr int REPUTATION = 200; // the grow-up line

void FeatureNews::initialize()
{
    _reputation = &_lines->getGrowUpById(REPUTATION);
    _reputation->maxLevel = 200;
    _reputation->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_GROW_UP_LEVEL) tellReputation(ReputationSignal::TYPE_GROW_UP_LEVEL);
    });
    _player->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_PLAYER_HONOR) tellReputation(ReputationSignal::TYPE_HORNOR_CHANGE);
    });
    _player->vip->signal.add(this, [this](int code, const Payload&) {
        // Before the first list of gifts _giftsTaken is empty, and a gift taken long ago would
        // look unclaimed.
        if (code == VOSignal::TYPE_VIP && _giftsKnown) tellGifts();
    });
    _reputationSignal->add(this, [this](int code, const Payload&) {
        // A request that comes too early is dropped without loss, since tasks() sends TYPE_INIT
        // itself when the first tasks arrive.
        if (code != ReputationSignal::TYPE_REQUEST_SHOW || !_reputationKnown) return;
        tellReputation(ReputationSignal::TYPE_INIT);
        tellTasks();
    });
}

void FeatureNews::activityGroups(const Record& ids)
{
    // The message replaces the groups, whereas activities() merges into the boxes. Ids without a
    // table row are left out.
    _groups.clear();
    for (const Record& id : ids.items())
        if (const auto group = _groupRows->getItem(id.integer())) _groups.push_back(group);
    tellActivities();
}

void FeatureNews::activities(const Record& boxes)
{
    for (const Record& box : boxes.items()) {
        // A field that the message lacks keeps its last value, so news of progress alone does not
        // undo a claim.
        Progress& known = _boxes[box["activityId"].integer()];
        if (box.has("isGetted")) known.claimed = box["isGetted"].integer() == 1;
        if (box.has("curVal")) known.value = box["curVal"].number();
    }
    tellActivities();
}

void FeatureNews::tellActivities()
{
    struct Panel {
        ShowButtonSignal::Code button;
        ShowNewSignal::Code dot;
        bool open = false, claimable = false;
    };
    Panel opening{ShowButtonSignal::TYPE_SHOW_OPEN_SERVER, ShowNewSignal::TYPE_NEW_OPEN_SERVER};
    Panel wonderful{ShowButtonSignal::TYPE_SHOW_WONDERFUL, ShowNewSignal::TYPE_NEW_WONDERFUL};
    for (const auto& group : _groups) {
        const int id = group->id;
        const bool elsewhere = (id > 0 && id < 7) || (id > 300 && id < 400) || (id > 99000 && id < 100000); // VIP packages, the tutorial
        if (elsewhere) continue;
        // Ids 101 to 199 belong to the opening panel: 150 goes there, while 100 and 250 go to the
        // other.
        Panel& panel = id > 100 && id < 200 ? opening : wonderful;
        panel.open = true;
        // boxId is read from index 1 up to and including boxIdCount.
        for (int i = 1; i <= group->boxIdCount; ++i) panel.claimable |= canBeClaimed(group->boxId[i]);
    }
    // Done after the loop, which would otherwise set the flag again. An opening time equal to the
    // deadline still counts as open.
    opening.open &= _player->logon->openTime() <= _constants->ActivityDeadLine();
    for (const Panel& panel : {opening, wonderful}) {
        _buttons->dispatch(panel.button, panel.open);
        _dots->dispatch(panel.dot, panel.claimable);
    }
}

bool FeatureNews::canBeClaimed(int box)
{
    const auto row = _boxRows->getItem(box);
    if (!row) return false;
    const Progress& progress = _boxes[box];
    const int before = row->activityType == 6 ? row->param[4] : 0; // such a box counts from there
    // With param[4] at 100 and a target of 50, a value of 130 counts as 30 and is too low, while
    // 150 counts as 50 and is enough. Values below 100 count as 0.
    return !progress.claimed && std::max(0., progress.value - before) >= row->targetVal;
}

void FeatureNews::gifts(const Record& gifts)
{
    for (const Record& one : gifts.items())
        one["isGetted"].integer() ? void(_giftsTaken.insert(one["giftId"].text())) : void(_giftsTaken.erase(one["giftId"].text()));
    _giftsKnown = true;
    tellGifts();
}

void FeatureNews::gift(const Record& gift)
{
    // gifts() changes only the gifts it is given, so a single one can go the same way as a full
    // list.
    gifts(Record::list({gift}));
}

void FeatureNews::tellGifts()
{
    const int level = _player->vip->vip();
    // Only the gift of the present level matters: at level 3, an untaken gift of level 2 lights no
    // dot.
    _dots->dispatch(ShowNewSignal::TYPE_NEW_VIP_REWARD, level > 0 && !_giftsTaken.contains(Gifts::giftVIP(level)));
    // From here on it is about the first recharge only. Once that is closed, its button and dot
    // are not dispatched any more.
    if (tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE)) return;
    const bool paid = _player->vip->vipMoney() > 0, taken = _giftsTaken.contains(Gifts::TYPE_FIRST_RECHARGE);
    // The button goes away only when the player has both paid and taken the gift. Before paying it
    // has no dot from here; between paying and taking it gets one.
    _buttons->dispatch(ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE, !paid || !taken);
    if (paid && !taken) _dots->dispatch(ShowNewSignal::TYPE_NEW_FIRST_RECHARGE);
}

void FeatureNews::tasks(const Record& tasks)
{
    for (const Record& task : tasks.items()) {
        const auto row = _taskRows->getTBLById(task["taskId"].integer());
        if (!row || !task.has("curVal")) continue;
        // Works both ways: with a target of 5, a value of 5 marks the task as done and a later 4
        // removes the mark.
        task["curVal"].number() >= row->targetVal ? void(_tasksDone.insert(row->id)) : void(_tasksDone.erase(row->id));
    }
    // exchange() returns the old value, so TYPE_INIT is sent for the first tasks only. The flag
    // must be up before the call, because tellReputation() returns at once without it.
    if (!std::exchange(_reputationKnown, true)) tellReputation(ReputationSignal::TYPE_INIT);
    tellTasks();
}

void FeatureNews::tasksGone(const Record& tasks)
{
    // A mark left behind by a task that is gone would keep the dot lit.
    for (const Record& task : tasks.items()) _tasksDone.erase(task["taskId"].integer());
    if (_reputationKnown) tellTasks();
}

void FeatureNews::tellReputation(ReputationSignal::Code code)
{
    if (!_reputationKnown) return;
    _reputation->setGrowUpLevel(_reputation->level());
    ReputationRows rows;
    rows.level = _tiers->getTBLByID(_reputation->growUpLevel());
    rows.step = _reputation->tblBase;
    // rows lives only until this method returns, so a listener must not keep the pointer. If the
    // tier or the step has no row, nothing is sent.
    if (rows.level && rows.step) _reputationSignal->dispatch(code, &rows);
}

void FeatureNews::tellTasks()
{
    const auto& step = _reputation->tblBase;
    // Reaching the amount is enough: with param1 at 500, an honor of 500 counts. At level 0 or
    // without a step row, only finished tasks can light the dot.
    const bool canRise = _reputation->growUpLevel() > 0 && step && _player->honor() >= step->param1;
    _dots->dispatch(ShowNewSignal::TYPE_NEW_REPUTATION, canRise || !_tasksDone.empty());
}

void FeatureNews::clearForLogout()
{
    _groups.clear();
    _boxes.clear();
    _giftsTaken.clear();
    _tasksDone.clear();
    // The flags go down with the data, or the next VIP change would be judged by an empty set of
    // taken gifts.
    _giftsKnown = _reputationKnown = false;
}

}
