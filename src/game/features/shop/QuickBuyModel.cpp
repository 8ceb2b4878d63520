/*
 * Takes a request for an item, opens the dialog for it, and then either buys the item or leads to
 * a place where it can be got. onWanted() sets buyItem and tblItem, on which the other methods
 * work. Prices are in silver or diamonds, as the item's row says, and silver spending is also
 * bound by a daily credit.
 */
#include "game/features/shop/QuickBuyModel.h"

#include "game/features/shop/Route.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/Core.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::shop
{

using namespace engine;
using S = ui::UILayerSignal;

enum CanBuy { FOR_COINS = 1, FOR_DIAMONDS };

void QuickBuyModel::initialize()
{
    _signal->add(this, &QuickBuyModel::onWanted);
    // Gives buyItem a value before the first request. tblItem is not set here, so the price
    // methods may be called only once onWanted() has found a row.
    buyItem = _cells->getItemCoin();
}

void QuickBuyModel::onWanted()
{
    constexpr int EXPERIENCE_ITEM = 810071;
    // Both kinds of experience request lead to the same item. Other requests carry the item's id
    // in obj.
    const bool experience = _signal->type == QuickBuySignal::TYPE_HERO_ITEM_EXP || _signal->type == QuickBuySignal::TYPE_PLAYER_EXP;
    const int typeId = experience ? EXPERIENCE_ITEM : _signal->obj.integer();
    const auto row = _sources->getItemVO(typeId);
    // Refused before the members are assigned, so a bad request leaves the previous item in place.
    if (typeId < 1 || !row) return _flyWords->toast("物品不可以快速购买!");
    buyItem = _cells->getItemsByTypeId(typeId);
    tblItem = row;
    // Opened last, because the mediator reads both members once the dialog is on stage.
    _panels->open(S::TYPE_SHOW_QUICK_BUY);
}

bool QuickBuyModel::forSale() const
{
    // A price of 0 counts as not for sale, which also keeps most() from dividing by 0.
    return (forCoins() || tblItem->canBuy == FOR_DIAMONDS) && price() > 0;
}

bool QuickBuyModel::forCoins() const
{
    return tblItem->canBuy == FOR_COINS;
}

int QuickBuyModel::price() const
{
    return forCoins() ? tblItem->priceCoin : tblItem->priceGold;
}

int64_t QuickBuyModel::credit() const
{
    return int64_t(_player->vip->tbl->coinCredit) - _player->counts->curCoinCredit();
}

int QuickBuyModel::most() const
{
    // With a price of 300, a credit of 1000 gives 3.33, cut to 3. A credit of 100 is raised to 1,
    // so buy() still has to check the cost.
    return forSale() ? int(std::clamp((forCoins() ? double(credit()) : _player->money->diamonds()) / price(), 1., 99.)) : 1;
}

void QuickBuyModel::buy(int count)
{
    if (!forSale()) return;
    const double cost = double(price()) * count;
    if (!forCoins() && _player->money->diamonds() < cost) return _flyWords->toast("钻石不足");
    if (forCoins() && double(credit()) < cost) return _flyWords->toast("银币消费额度不足,提升VIP等级可获得更高额度!");
    if (forCoins() && _player->money->sliverCoin() < cost) return _flyWords->toast("银币不足");
    if (!_bag->hasRoomFor(1, "背包已满")) return;
    // A purchase holds itemBaseNum pieces: 3 purchases of 10 show a gain of 30.
    const Record gain = Record::map({{"name", std::string(buyItem->tbl->getName())}, {"itemCount", int64_t(count) * tblItem->itemBaseNum}});
    // The gain is captured by value, because the reply comes after buy() has returned.
    const auto onReply = [this, gain](const Record& reply) {
        if (reply["code"].integer() == network::GatewayType::ROUTE_RETURN_OK) _gains->flyGetItem(Record::list({gain}));
    };
    _requests->send(network::GatewayReqSignal::TYPE_BUY_ITEM, {tblItem->id, count, int(forCoins())}, {this, onReply});
}

void QuickBuyModel::goTo(int code)
{
    // The dialog closes at once, and the rest follows 100 ms later.
    after(Milliseconds(100), [this, code] {
        _panels->dispatch(S::TYPE_HIDEL_ALL, nullptr);
        const Route* route = Route::find(code);
        // An unknown code, or a route that has only a caption, opens nothing.
        if (!route || !route->panel) return;
        // Set before the panel opens. Code 203 in the range from 201 gives 2, and a route with a
        // single code gives 0.
        Core::showIndex = code - route->first; // the codes of the shop and of composing name a tab
        _panels->open(*route->panel);
    });
    _panels->close(S::TYPE_SHOW_QUICK_BUY);
}

}
