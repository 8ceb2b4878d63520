#pragma once
#include "engine/base/Injector.h"
#include "game/features/shop/ExchangeShopCellVO.h"

#include <map>

namespace game::bag
{
class BagModel;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
struct StcItemExchangeModel;
}
namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
}

namespace game::shop
{

// The offers of the exchange shop by their tabs, which count from 1. getShowTabs() makes them when it is first called.
class ExchangeShopModel : public engine::Listener
{
public:
    static constexpr int TABS = 8;
    using Offers = std::vector<ExchangeShopCellVO*>;

    void initialize();

    std::vector<int> getShowTabs();      // the tabs that this server has, the lowest first
    Offers getOpenOffers(int tab) const; // those whose opening day the server has reached
    BagVO* getToken(int tab) const;      // the item that pays for the tab's offers; null if the tab does not show it

    void exchange(const ExchangeShopCellVO& offer, int count); // or tells the player why not
    void exchangeSuccess(const engine::Record& reply, const engine::Payload& gain);

private:
    void initAllData();
    void refresh();

    std::map<int, std::vector<std::unique_ptr<ExchangeShopCellVO>>> _dicList;
    engine::Inject<tables::StcItemExchangeModel> _rows;
    engine::Inject<BagCells> _cells;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordModel> _gains;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
