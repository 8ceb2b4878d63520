/*
 * Builds the activity groups that the server names and keeps the progress of their rewards.
 * activityGroupInit() adds the groups at once or after a second; progress that comes earlier waits
 * in _pending and is applied when they are there. Groups and progress share one reward object per
 * id through getDetailVOByID(). The getters pick groups by ranges of ids and return pointers into
 * _groups, which end with clearForLogout().
 */
#include "game/mirror/campaigns/ActivitesModel.h"

#include "game/services/core/Core.h"

namespace game::campaigns
{

using namespace engine;

static bool ofOpenServer(int id)
{
    return id > 100 && id < 200;
}

static bool ofGuide(int id)
{
    return id > 99000 && id < 100000;
}

static bool ofWonderful(int id)
{
    // Whatever the other ranges leave over: 1 to 6, 101 to 199, 301 to 399 and 99001 to 99999 are
    // excluded, while 100, 200 and 300 belong here.
    return !(id > 0 && id < 7) && !ofOpenServer(id) && !(id > 300 && id < 400) && !ofGuide(id);
}

static ActivitesModel::Groups sorted(ActivitesModel::Groups groups)
{
    // The id decides between groups with the same sortId, so their order does not vary.
    std::ranges::sort(groups, {}, [](const ActivityListVO* group) { return std::pair(group->tbl.sortId, group->tbl.id); });
    return groups;
}

ActivitesModel::Groups ActivitesModel::groups(bool (*belongs)(int))
{
    Groups found;
    for (ActivityListVO& group : _groups)
        if (belongs(group.tbl.id)) found.push_back(&group);
    return found;
}

ActivitesModel::Groups ActivitesModel::getOpenServerActivity()
{
    return groups(ofOpenServer);
}

ActivitesModel::Groups ActivitesModel::getWonderfulActivity()
{
    return sorted(groups(ofWonderful));
}

ActivitesModel::Groups ActivitesModel::getGuideRewardActvity()
{
    return sorted(groups(ofGuide));
}

ActivityDetailVO& ActivitesModel::getDetailVOByID(int id)
{
    ActivityDetailVO& reward = _rewards.try_emplace(id, id).first->second;
    // A reward may be created by a progress record before its table row is found, so the lookup is
    // repeated until there is one.
    if (!reward.tbl) reward.bind(_rewardRows->getItem(id));
    return reward;
}

void ActivitesModel::activityGroupInit(const Record& ids)
{
    // Progress that arrives during the delay must be queued, even if groups were added before.
    _groupsAdded = false;
    if (hostShown && !Core::firstEnterGame) return addGroups(ids);
    _wait.after(Milliseconds(1000), [this, ids] { addGroups(ids); });
}

void ActivitesModel::addGroups(const Record& ids)
{
    for (const Record& id : ids.items()) {
        const auto row = _groupRows->getItem(id.integer());
        // Ids without a table row are skipped, and so are groups already present, as the server
        // may send the list again.
        if (!row || std::ranges::count(_groups, row->id, [](const ActivityListVO& group) { return group.tbl.id; })) continue;
        ActivityListVO& group = _groups.emplace_back(*row);
        // The list of reward ids starts at 1 and ends at the first 0.
        for (int n = 1; row->boxId[n]; ++n)
            if (_rewardRows->getItem(row->boxId[n])) group.add(getDetailVOByID(row->boxId[n]));
    }
    // Must be set before the queue is replayed, or activityChange() would put the records straight
    // back into it.
    _groupsAdded = true;
    for (const Record& activities : std::exchange(_pending, {})) activityChange(activities);
    groupsArrived.dispatch();
}

void ActivitesModel::activityChange(const Record& activities)
{
    if (!_groupsAdded) return _pending.push_back(activities);
    for (const Record& progress : activities.items()) getDetailVOByID(progress["activityId"].integer()).parse(progress);
}

void ActivitesModel::clearForLogout()
{
    // Stopped first, as a delayed addGroups() would otherwise fill the model again after the
    // logout.
    _wait.endCallbacks();
    _groupsAdded = false;
    _pending.clear();
    _groups.clear();
    _rewards.clear();
}

}
