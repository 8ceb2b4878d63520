#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/roster/HerosView.h"
#include "game/toolkit/widgets/QuickTaps.h"

#include <set>

namespace game
{
class QuickBuySignal;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::heroes
{
class HerosModel;
class HerosSignal;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::roster
{

// Groups the heroes, summons them, and leads on to the detail, the training and the soul stones.
class HerosMediator : public engine::Mediator<HerosView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onCell(int code, heroes::HeroVO& hero);
    void onHeroes(int code, const engine::Payload& hero);
    void onCard(int code, const engine::Payload&);
    void summon(int card);
    void fill();

    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<heroes::HerosSignal> _signal;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<QuickBuySignal> _quickBuy;
    engine::Inject<ui::UILayerSignal> _panels;
    std::set<int> _summoning; // cards whose summoning awaits its result: the buttons of their cells do nothing
    widgets::QuickTaps _taps;
};

}
