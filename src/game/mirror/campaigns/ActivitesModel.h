#pragma once
#include "game/mirror/campaigns/ActivityListVO.h"

#include <deque>
#include <map>

namespace game::campaigns
{

// The activities open to the player: groups of rewards, with the progress towards each. The objects end at a logout and after a reconnect.
class ActivitesModel : public engine::Listener
{
public:
    using Groups = std::vector<ActivityListVO*>;

    bool hostShown = false;         // the main screen exists, and shows buttons and dots
    engine::Signal<> groupsArrived; // after each push of groups; progress that came before them is applied by then

    // The id of a group decides which list has it. Groups 1 to 6 and 301 to 399 are in none: the VIP panel uses getDetailVOByID().
    Groups getOpenServerActivity(); // in the order in which they came
    Groups getWonderfulActivity();
    Groups getGuideRewardActvity();
    ActivityDetailVO& getDetailVOByID(int id); // one for each id of a reward, made when first asked for

    // What the server tells.
    void activityGroupInit(const engine::Record& ids);
    void activityInit(const engine::Record& activities) { activityChange(activities); }
    void activityChange(const engine::Record& activities);
    void clearForLogout();

private:
    void addGroups(const engine::Record& ids);
    Groups groups(bool (*belongs)(int id));

    std::map<int, ActivityDetailVO> _rewards;
    std::deque<ActivityListVO> _groups;
    bool _groupsAdded = false;
    std::vector<engine::Record> _pending; // the progress that came before its groups
    engine::Listener _wait;

    engine::Inject<tables::StcActiveListModel> _groupRows;
    engine::Inject<tables::StcActiveDetailModel> _rewardRows;
};

}
