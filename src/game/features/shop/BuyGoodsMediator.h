#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/shop/BuyGoodsView.h"

namespace game::player
{
class PlayerVO;
class PurchaseModel;
}
namespace game::ui
{
class FlyWordModel;
}

namespace game::shop
{

// Buys the dialog's goods while the day's allowance and the diamonds last.
class BuyGoodsMediator : public engine::Mediator<BuyGoodsView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void show(int = 0, const engine::Payload& = {});
    void buy();
    int used() const;       // purchases today that the server has counted
    int countToday() const; // purchases today, with the orders that the server has not counted yet
    int allowance() const;

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PurchaseModel> _purchases;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordModel> _gains;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
