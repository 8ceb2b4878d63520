#pragma once
#include "engine/base/Payload.h"
#include "game/services/tables/ActivityTables.h"
#include "game/toolkit/guide/GuideArrowVO.h"

namespace game
{
class ShowButtonSignal;
}
namespace game::campaigns
{
class ActivitesModel;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
}

namespace game::guide
{

class GuideArrowModel;
class GuideLessons;
class GuideSignal;

// Offers the rewards of the tutorial one after another, and shows the player how to earn each.
class GuideRewardModel : public engine::Listener
{
public:
    tables::Found<tables::TBLActiveDetailVO> showing; // the reward on offer, or null
    bool guideHasFinished = false;                    // the player has been shown how to earn the reward, and may claim it
    bool hasMissed() const;                           // the claim was refused, as the reward is not earned yet: the guide may run once more

    void initialize();
    void getRewardReturn(const engine::Record& reply, int rewardId);
    void clearForLogout();

    void startGuide(); // shows the player how to earn the reward on offer
    void startCleanBagGuide();
    void testPlayerGuide(); // starts all lessons, for developers
    void guideFinish();
    void setShow(int index); // offers the reward at this index among those not yet claimed

private:
    void initData();
    void onGroup(int code, const engine::Payload&);
    bool isClaimed(int box) const;
    void offerNext();
    void teach(size_t firstReward, size_t lastReward);

    std::vector<tables::Found<tables::TBLActiveDetailVO>> _boxes;
    bool _refused = false; // the server has refused the claim of `showing`

    engine::Inject<GuideArrowModel> _arrows;
    engine::Inject<GuideSignal> _signal;
    engine::Inject<ShowButtonSignal> _buttons;
    engine::Inject<GuideLessons> _lessons;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::FlyWordModel> _gains;
    engine::Inject<campaigns::ActivitesModel> _activities;
    engine::Inject<player::PlayerVO> _player;
};

}
