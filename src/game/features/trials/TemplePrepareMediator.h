#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/trials/TemplePrepareView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class InstanceVO;
class PlayerVO;
class PurchaseModel;
}
namespace game::ranks
{
class RankingListModel;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}
namespace game::waiting
{
class FightStarter;
}

namespace game::trials
{

// Requests both damage lists, sells attempts, and starts the battle.
class TemplePrepareMediator : public engine::Mediator<TemplePrepareView>
{
public:
    void initialize() override;
    static double priceOf(double purchase); // in diamonds; `purchase` is 1 for the first of the day

private:
    void onView(int code, const engine::Payload& payload) override;
    void onTemple(int code, const engine::Payload&);
    void showLists(); // the cross-server list first, if there is one
    void showRank(TempleRankingList::Selection selection);
    const player::InstanceVO* record() const; // null until the server has sent it
    int attempts() const;
    const char* refusal() const; // why no battle can start, or null
    void start();
    void refused();
    void buy(double agreed = 0); // asks first, unless the player has agreed to the price

    engine::Inject<TempleModel> _model;
    engine::Inject<TempleSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PurchaseModel> _purchases;
    engine::Inject<ranks::RankingListModel> _ranks;
    engine::Inject<waiting::FightStarter> _fights;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
