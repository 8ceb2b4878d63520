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

// The offers of the exchange shop by their tabs, which count from 1. They are made at the first question and kept.
class ExchangeShopModel : public engine::Listener
{
public:
    static constexpr int TABS = 8;
    using Offers = std::vector<ExchangeShopCellVO*>;

    void initialize();

    std::vector<int> getShowTabs();      // that count on this server, the lowest first
    Offers getOpenOffers(int tab) const; // whose day has come
    BagVO* getToken(int tab) const;      // what the tab's offers are paid with, where it shows that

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
