#pragma once
#include "game/features/activities/ActivityVO.h"
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::bag
{
class BagModel;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
}
namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
}

namespace game::activities
{

// The tabs of one activity panel, its button and dot on the main screen, and the claims and purchases made in it.
class ActivityPanelModel : public engine::Listener
{
public:
    using Entries = std::vector<std::unique_ptr<ActivityVO>>;

    void initialize();

    bool noLongerPrompt = false; // the player has ticked not to be asked before diamonds are spent
    const Entries& activityList() const { return _entries; }
    ActivityVO* getVOByIndex(int index) const { return size_t(index) < _entries.size() ? _entries[size_t(index)].get() : nullptr; }

    void claim(campaigns::ActivityDetailVO& box); // or buys it; if that is impossible, a toast says why
    void clearEntries() { _entries.clear(); }     // called when the server replaces the activities
    void clearForLogout();

protected:
    struct Settings {
        campaigns::ActivitesModel::Groups (campaigns::ActivitesModel::*groups)();
        ShowButtonSignal::Code button;
        ShowNewSignal::Code dot;
        bool ends; // hides the button after the server's first days (ActivityDeadLine)
    };
    explicit ActivityPanelModel(const Settings& settings) : _settings(settings) {}

private:
    void initData();
    void tellDot();
    void buy(campaigns::ActivityDetailVO& box);
    void send(int box);
    void getRewardReturn(const engine::Record& reply, int box);

    const Settings _settings;
    Entries _entries;
    engine::Listener _question; // receives the answer to the question about a purchase; a logout drops it

    engine::Inject<campaigns::ActivitesModel> _activities;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ShowButtonSignal> _buttons;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::FlyWordModel> _gains;
};

struct OpenServerModel : ActivityPanelModel {
    OpenServerModel()
        : ActivityPanelModel({&campaigns::ActivitesModel::getOpenServerActivity, ShowButtonSignal::TYPE_SHOW_OPEN_SERVER,
                              ShowNewSignal::TYPE_NEW_OPEN_SERVER, true})
    {
    }
};

struct WonderfulModel : ActivityPanelModel {
    WonderfulModel()
        : ActivityPanelModel({&campaigns::ActivitesModel::getWonderfulActivity, ShowButtonSignal::TYPE_SHOW_WONDERFUL,
                              ShowNewSignal::TYPE_NEW_WONDERFUL, false})
    {
    }
};

}
