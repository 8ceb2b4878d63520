/*
 * Registers the bag's signals and models, has the bag cleared at logout, and assigns the gateway's
 * bag messages to the model methods that handle them.
 */
#include "engine/wiring/Wiring.h"
#include "game/bag/BagModel.h"
#include "game/bag/BagSignal.h"
#include "game/bag/ComposeModel.h"
#include "game/bag/ComposeSignal.h"
#include "game/network/GatewayResponseModel.h"
#include "game/state/LogoutModel.h"

namespace game::bag
{

void wire(engine::Wiring& w)
{
    w.signal<BagSignal>();
    w.signal<ComposeSignal>();
    w.model<BagModel>();
    w.model<ComposeModel>();
    clearAtLogout<&BagModel::clearForLogout>();

    using network::claim;
    using R = network::GatewayRespSignal;
    using T = network::GatewayResponseModel;
    claim<&BagModel::initItems>(R::TYPE_INIT_BAG, "bag");
    claim<&BagModel::addNewItem>(R::TYPE_NEW_ITEM);
    claim<&BagModel::recountItem>(R::TYPE_RECOUNT_ITEM);
    claim<&BagModel::removeItem>(R::TYPE_REMOVE_ITEM);
    // This reply is claimed twice with an explicit order: the item taken off enters the bag in the
    // BEFORE step, and the replace state is updated in the AFTER step, when the bag already holds
    // it.
    claim<&BagModel::addBagVOForTakeoffEquipment>(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, nullptr, T::BEFORE);
    claim<&BagModel::updatePlayerEquipmentReplaceState>(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, nullptr, T::AFTER);
    claim<&BagModel::updatePlayerEquipmentReplaceState>(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, nullptr, T::AFTER);
    claim<&ComposeModel::composeSuccess>(R::TYPE_ITEM_COMPOSE_RETURN);
}

}
