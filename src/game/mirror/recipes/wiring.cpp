/*
 * Registers the compose signal and model, and routes the gateway's compose reply to
 * composeSuccess(), which dispatches TYPE_COMPOSE_SUCCESS.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/recipes/ComposeSignal.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::recipes
{

void wire(engine::Wiring& w)
{
    w.signal<ComposeSignal>();
    w.model<ComposeModel>();
    network::claim<&ComposeModel::composeSuccess>(network::GatewayRespSignal::TYPE_ITEM_COMPOSE_RETURN);
}

}
