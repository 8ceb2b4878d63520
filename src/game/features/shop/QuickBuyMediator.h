#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/shop/QuickBuyView.h"

namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::shop
{

class QuickBuyModel;

// Shows the model's item, with limits that follow the player's money and VIP level.
class QuickBuyMediator : public engine::Mediator<QuickBuyView>
{
private:
    void onView(int code, const engine::Payload& payload) override;
    void open();

    engine::Inject<QuickBuyModel> _model;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
