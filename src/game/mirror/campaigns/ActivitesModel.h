#pragma once
#include "game/mirror/campaigns/ActivityListVO.h"

#include <deque>
#include <map>

namespace game::campaigns
{

// The activities that the server has opened for the player, and the progress of their boxes. Groups and boxes end at a logout.
class ActivitesModel : public engine::Listener
{
public:
    using Groups = std::vector<ActivityListVO*>;

    bool hostShown = false;         // the main screen is there to hear of buttons and dots
    engine::Signal<> groupsArrived; // after each push of groups, with their progress applied

    // The id of a group says who shows it. The VIP packages, 301 to 399, are taken box by box.
    Groups getOpenServerActivity(); // as they came
    Groups getWonderfulActivity();
    Groups getGuideRewardActvity();
    ActivityDetailVO& getDetailVOByID(int id); // one for each id, made on demand

    // What the server tells.
    void activityGroupInit(const engine::Record& ids);
    void activityInit(const engine::Record& activities) { activityChange(activities); }
    void activityChange(const engine::Record& activities);
    void clearForLogout();

private:
    void addGroups(const engine::Record& ids);
    Groups groups(bool (*belongs)(int id));

    std::map<int, ActivityDetailVO> _boxes;
    std::deque<ActivityListVO> _groups;
    bool _inPlace = false;
    std::vector<engine::Record> _pending; // the progress that came before its groups
    engine::Listener _wait;

    engine::Inject<tables::StcActiveListModel> _groupRows;
    engine::Inject<tables::StcActiveDetailModel> _boxRows;
};

}
