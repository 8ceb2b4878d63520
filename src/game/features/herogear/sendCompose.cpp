/*
 * Checks the bag's room and then the coins, and sends the compose request if both suffice. True
 * means that the request was sent, not that it was granted.
 */
#include "game/features/herogear/sendCompose.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::herogear
{

bool sendCompose(const recipes::ComposeVO& recipe, int count)
{
    engine::Injector& injector = engine::Injector::current();
    if (!injector.get<bag::BagModel>().hasRoomFor(std::min(recipe.tbl->needBag, count), "背包格子不足,请清理背包")) return false;
    // Multiplied as double, because 3000000 coins times 1000 would overflow a 32-bit int.
    if (injector.get<MoneyVO>().sliverCoin() < double(recipe.tbl->needCoin) * count) {
        injector.get<ui::FlyWordSignal>().toast("银币不足");
        return false;
    }
    injector.get<network::GatewayReqSignal>().send(network::GatewayReqSignal::TYPE_COMPOSE, {recipe.tbl->id, count});
    return true;
}

}
