/*
 * Registers the models of the shop, ties its panels to their mediators, and routes the reply to an
 * exchange.
 */
#include "game/features/shop/BuyGoodsMediator.h"
#include "game/features/shop/ExchangeShopMediator.h"
#include "game/features/shop/ExchangeShopModel.h"
#include "game/features/shop/QuickBuyMediator.h"
#include "game/features/shop/QuickBuyModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::shop
{

void wire(engine::Wiring& w)
{
    using engine::Injector;
    using S = ui::UILayerSignal;
    w.model<QuickBuyModel>();
    // This model opens its own panel in answer to a signal. Were it first built by that panel,
    // nobody would hear the signal.
    Injector::current().get<network::GatewayResponseModel>().buildLater([] { Injector::current().get<QuickBuyModel>(); });
    ui::panel<QuickBuyView, QuickBuyMediator>(w, S::TYPE_SHOW_QUICK_BUY);

    w.model<ExchangeShopModel>();
    network::claim<&ExchangeShopModel::exchangeSuccess>(network::GatewayRespSignal::TYPE_ITEM_EXCHANGE_RETURN);
    ui::panel<ExchangeShopView, ExchangeShopMediator>(w, S::TYPE_SHOW_SHOP);

    // One mediator serves both purchases, each with its own view.
    ui::panel<BuyCoinView, BuyGoodsMediator>(w, S::TYPE_SHOW_BUY_COIN);
    ui::panel<BuySkillPointView, BuyGoodsMediator>(w, S::TYPE_SHOW_BUY_SKILL_POINT);
}

}
