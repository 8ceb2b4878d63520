/*
 * Tests bag room first and silver second, and sends the request only when both tests pass; it
 * takes neither silver nor cells itself.
 */
#include "game/mirror/bag/sendCompose.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/TradeTables.h"

namespace game::bag
{

bool sendCompose(const recipes::ComposeVO& recipe, int count)
{
    engine::Injector& injector = engine::Injector::current();
    // The smaller number is asked for: needBag 3 and count 10 need 3 cells, count 2 needs 2.
    if (!injector.get<BagModel>().hasRoomFor(std::min(recipe.tbl->needBag, count), "背包格子不足,请清理背包")) return false;
    // Converted before multiplying, so a large count cannot overflow an integer.
    if (injector.get<MoneyVO>().sliverCoin() < double(recipe.tbl->needCoin) * count) {
        injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_SHOW_NOTICE, "银币不足");
        return false;
    }
    injector.get<network::GatewayReqSignal>().send(network::GatewayReqSignal::TYPE_COMPOSE, {recipe.tbl->id, count});
    return true;
}

}
