#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"

namespace game::bag
{
class BagModel;
}
namespace game::campaigns
{
class ActivitesModel;
class ActivityDetailVO;
}
namespace game::gifts
{
class GiftModel;
class GiftVO;
}
namespace game::network
{
class GatewayReqSignal;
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

namespace game::privileges
{

// What each VIP level offers, a daily welfare and a super package, and the way to get them.
class VIPModel : public engine::Listener
{
public:
    // Null if the level has none.
    gifts::GiftVO* welfare(int level) const;
    campaigns::ActivityDetailVO* package(int level) const; // destroyed at a logout, and when the server sends all activities again

    // Each asks for confirmation first, or a toast says what the player lacks.
    void claimWelfare(int level);
    void buyPackage(int level);
    void clearForLogout() { endCallbacks(); } // drops open questions, or the next player could confirm them

private:
    void getSuperPackageReturn(const engine::Record& reply, int level);

    engine::Inject<gifts::GiftModel> _gifts;
    engine::Inject<campaigns::ActivitesModel> _activities;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::FlyWordModel> _gains;
};

}
