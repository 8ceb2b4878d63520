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

// The item that the player wants more of: its price, the purchase, and the hop to where it is got, which outlasts the dialog.
class QuickBuyModel : public engine::Listener
{
public:
    void initialize();

    BagVO* buyItem = nullptr; // never null once the model is built
    tables::Found<tables::TBLItemSourceVO> tblItem;

    bool forSale() const; // else there are only its routes
    bool forCoins() const;
    int price() const;
    int64_t credit() const; // the silver that the VIP level still allows to spend today
    int most() const;       // that the credit or the diamonds allow at once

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
