/*
 * Sells bag cells in a loop of dialogs. offer checks the overall limit and may ask first, buy
 * checks the VIP limit and the diamonds, and a granted reply asks whether to go on, which leads
 * back to offer.
 */
#include "game/features/inventory/BagCapacityModel.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/widgets/Alerts.h"

namespace game::inventory
{

using engine::text;
using widgets::Alerts;

// Used for the texts and the check of diamonds. The request carries neither number, so they must
// match what the server does.
static constexpr int CELLS = 8, PRICE = 10;

void BagCapacityModel::offer(bool asksFirst)
{
    if (_player->bagCount() >= _levels->getMaxBagNum()) return _flyWords->toast("背包格总数已达上限，无法扩充！");
    if (!asksFirst) return buy();
    Alerts::show(text("购买背包格x", CELLS, ",需要消耗", PRICE, "钻石,是否继续?"), {this, [this](bool) { buy(); }});
}

void BagCapacityModel::buy()
{
    if (_player->bagCount() >= _player->vip->tbl->bagNumLimit)
        return Alerts::offerRecharge("提升VIP等级可购买更多背包格", "是否前往充值?.");
    if (_player->money->diamonds() < PRICE) return Alerts::offerRechargeOr("没有足够的钻石,是否前往充值?", "没有足够的钻石?");
    _requests->send(network::GatewayReqSignal::TYPE_BUY_BAG_CELL, {}, {this, &BagCapacityModel::buyBagCellReturn});
}

// The cells themselves come with the player's data.
void BagCapacityModel::buyBagCellReturn(const engine::Record& reply)
{
    // Any other code ends the loop here without a message.
    if (reply["code"].integer() != network::GatewayType::ROUTE_RETURN_OK) return;
    // Goes through offer, so the overall limit is checked again, but without a second question.
    Alerts::show(text("购买成功,获得背包格x", CELLS, ",是否继续购买?"), {this, [this](bool) { offer(false); }});
}

}
