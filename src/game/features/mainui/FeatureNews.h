#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/services/tables/ActivityTables.h"

#include <set>

namespace game
{
class ShowButtonSignal;
class ShowNewSignal;
}
namespace game::player
{
class GrowUpModel;
class GrowUpVO;
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
}

namespace game::mainui
{

// Tells the main screen of the features that no room brings: which activities are open, which gifts wait, and the player's
// reputation. A room that comes takes its part out of here.
class FeatureNews : public engine::Listener
{
public:
    void initialize();

    // What the server tells.
    void activityGroups(const engine::Record& ids);
    void activities(const engine::Record& boxes);
    void gifts(const engine::Record& gifts);
    void gift(const engine::Record& gift);
    void tasks(const engine::Record& tasks);
    void tasksGone(const engine::Record& tasks);
    void clearForLogout();

private:
    struct Progress {
        bool claimed = false;
        double value = 0;
    };
    void tellActivities();
    bool canBeClaimed(int box);
    void tellGifts();
    void tellReputation(ReputationSignal::Code code);
    void tellTasks();

    std::vector<tables::Found<tables::TBLActiveListVO>> _groups;
    std::map<int, Progress> _boxes;
    std::set<std::string> _giftsTaken;
    std::set<int> _tasksDone;
    player::GrowUpVO* _reputation = nullptr;
    bool _giftsKnown = false, _reputationKnown = false; // the gifts have come; the tasks have

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::GrowUpModel> _lines;
    engine::Inject<tables::StcActiveListModel> _groupRows;
    engine::Inject<tables::StcActiveDetailModel> _boxRows;
    engine::Inject<tables::StcReputationAssistModel> _tiers;
    engine::Inject<tables::StcTaskModel> _taskRows;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<ShowButtonSignal> _buttons;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<ReputationSignal> _reputationSignal;
};

}
