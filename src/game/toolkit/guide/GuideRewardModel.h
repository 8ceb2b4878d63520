#pragma once
#include "game/services/tables/ActivityTables.h"
#include "game/toolkit/guide/GuideArrowVO.h"

#include <optional>
#include <set>

namespace game
{
class ShowButtonSignal;
}
namespace game::tables
{
class STCDataGet;
}
namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
class Panels;
}

namespace game::guide
{

class GuideArrowModel;
class GuideSignal;

// Offers the rewards of the tutorial one after another, and leads the player to the target of each.
class GuideRewardModel : public engine::Listener
{
public:
    tables::Found<tables::TBLActiveDetailVO> showing; // the box on offer, or none
    bool guideHasFinished = false;                    // the player has been led: it may be claimed

    // What the server tells.
    void initData(const engine::Record& activityGroups);
    void updateActivities(const engine::Record& activities);
    void getRewardReturn(const engine::Record& reply, int box); // which had been claimed
    void clearForLogout();

    void startGuide(); // to the target of the box on offer
    void startCleanBagGuide();
    void testPlayerGuide(); // through all that there is
    void guideFinish();
    void setShow(int index); // among the boxes that have not been claimed

private:
    void offerNext();
    void setFinished(bool finished);
    void teach(std::optional<size_t> reward);

    std::vector<tables::Found<tables::TBLActiveDetailVO>> _boxes;
    std::set<int> _claimed;

    engine::Inject<GuideArrowModel> _arrows;
    engine::Inject<GuideSignal> _signal;
    engine::Inject<ShowButtonSignal> _buttons;
    engine::Inject<ui::Panels> _panels;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::FlyWordModel> _gains;
    engine::Inject<tables::StcActiveListModel> _activities;
    engine::Inject<tables::StcActiveDetailModel> _details;
    engine::Inject<tables::STCDataGet> _items;
};

}
