#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/shop/ExchangeShopView.h"

namespace game::ui
{
class UILayerSignal;
}

namespace game::shop
{

class ExchangeShopModel;

// Opens the shop on the tab that was asked for, and passes the player's choice on.
class ExchangeShopMediator : public engine::Mediator<ExchangeShopView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void showTabs();
    void showOffers();

    engine::Inject<ExchangeShopModel> _model;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
