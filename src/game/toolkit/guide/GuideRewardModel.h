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

// Offers the rewards of the tutorial one after another, and leads the player to the target of each.
class GuideRewardModel : public engine::Listener
{
public:
    tables::Found<tables::TBLActiveDetailVO> showing; // the box on offer, or none
    bool guideHasFinished = false;                    // the player has been led: it may be claimed
    bool hasMissed() const;                           // the target nevertheless, as a claim has shown: he may be led once more

    void initialize();
    void getRewardReturn(const engine::Record& reply, int box); // which had been claimed
    void clearForLogout();

    void startGuide(); // to the target of the box on offer
    void startCleanBagGuide();
    void testPlayerGuide(); // through all that there is
    void guideFinish();
    void setShow(int index); // among the boxes that have not been claimed

private:
    void initData();
    void onGroup(int code, const engine::Payload&);
    bool isClaimed(int box) const;
    void offerNext();
    void teach(size_t firstReward, size_t lastReward);

    std::vector<tables::Found<tables::TBLActiveDetailVO>> _boxes;
    bool _refused = false; // the box on offer, when it was claimed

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
