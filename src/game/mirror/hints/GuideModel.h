#pragma once
#include "game/mirror/hints/HintModel.h"

namespace game::bag
{
class BagModel;
class BagSignal;
}
namespace game::network
{
class SessionSignal;
}
namespace game::player
{
class PlayerVO;
}

namespace game::hints
{

class GuideArtifactModel;
class GuideHerosModel;
class GuideInstanceModel;
class GuideLotteryModel;
class GuidePlayerModel;

// The hub of the hints: it starts each kind when its data has come, and watches the bag.
class GuideModel : public HintModel
{
public:
    void initialize();

    Flag bagFull;

    void clearForLogout();

private:
    void onSession(int code);
    void watchBag();

    engine::Listener _sessionListener; // owns the subscription that endCallbacks() must not end
    engine::Inject<GuidePlayerModel> _playerGuide;
    engine::Inject<GuideHerosModel> _herosGuide;
    engine::Inject<GuideInstanceModel> _instanceGuide;
    engine::Inject<GuideArtifactModel> _artifactGuide;
    engine::Inject<GuideLotteryModel> _lotteryGuide;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<bag::BagSignal> _bagSignal;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<player::PlayerVO> _player;
};

}
