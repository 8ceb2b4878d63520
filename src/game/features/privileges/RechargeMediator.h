#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/privileges/RechargeView.h"

namespace game
{
class RechargeSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
struct StcRechargeModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::privileges
{

// Hands the chosen offer to the channel's payment, and shows the new totals once the server has booked it.
class RechargeMediator : public engine::Mediator<RechargeView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& offer) override;
    void updateData();

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<tables::StcRechargeModel> _offers;
    engine::Inject<RechargeSignal> _recharge;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
