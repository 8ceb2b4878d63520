#pragma once
#include "engine/base/Injector.h"
#include "game/services/tables/Columns.h"

namespace game
{
class BagCells;
class BagVO;
class QuickBuySignal;
}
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
struct StcItemSourceModel;
struct TBLItemSourceVO;
}
namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
class UILayerSignal;
}

namespace game::shop
{

// The item that the player wants more of: its price, its purchase, and goTo(), which opens a panel where the item can be got.
class QuickBuyModel : public engine::Listener
{
public:
    void initialize();

    BagVO* buyItem = nullptr; // never null once the model is built
    tables::Found<tables::TBLItemSourceVO> tblItem;

    bool forSale() const; // false: the dialog only lists the ways to get the item
    bool forCoins() const;
    int price() const;
    int64_t credit() const; // the silver that the VIP level still allows to spend today
    int most() const;       // how many the credit or the diamonds allow at once, 1 to 99

    void buy(int count); // or tells the player why not
    void goTo(int route);

private:
    void onWanted();

    engine::Inject<QuickBuySignal> _signal;
    engine::Inject<BagCells> _cells;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcItemSourceModel> _sources;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordModel> _gains;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
