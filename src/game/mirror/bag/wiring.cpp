/*
 * Registers the bag's signal and model, and routes the server's responses to the model's methods.
 * Most routes stand alone, but those for worn equipment depend on order, because the slots change
 * on the same response.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::bag
{

void wire(engine::Wiring& w)
{
    w.signal<BagSignal>();
    w.model<BagModel>();
    clearAtLogout<BagModel>();

    using network::claim;
    using R = network::GatewayRespSignal;
    using T = network::GatewayResponseModel;
    claim<&BagModel::initItems>(R::TYPE_INIT_BAG, "bag");
    claim<&BagModel::addNewItem>(R::TYPE_NEW_ITEM);
    claim<&BagModel::recountItem>(R::TYPE_RECOUNT_ITEM);
    claim<&BagModel::removeItem>(R::TYPE_REMOVE_ITEM);
    // Must run while the slot still holds the item that goes back to the bag.
    claim<&BagModel::addBagVOForTakeoffEquipment>(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, nullptr, T::BEFORE);
    // Compares the bag with the slots, so it waits until the slots are up to date.
    claim<&BagModel::updatePlayerEquipmentReplaceState>(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, nullptr, T::AFTER);
    claim<&BagModel::updatePlayerEquipmentReplaceState>(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, nullptr, T::AFTER);
    claim<&BagModel::fillFreeCells>(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, nullptr, T::AFTER);
}

}
