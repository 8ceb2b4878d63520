/*
 * Asks the server to change a piece's added properties and writes the answer into the item itself.
 * polish() and refine() differ in request type and second argument, and meet in send(). Its reply
 * handler either calls `refused` or updates the item first and the bag's replace state after it.
 */
#include "game/features/equipment/EquipStrengthenModel.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/StrengthenEquipVO.h"

namespace game::equipment
{

using namespace engine;
using network::GatewayReqSignal;

void EquipStrengthenModel::polish(const player::StrengthenEquipVO& piece, Callback<> refused)
{
    Record locks = Record::list();
    for (const std::string& key : piece.arrPropLock()) locks.add(key);
    send(GatewayReqSignal::TYPE_EQUIPMENT_REFRESH, piece, locks, std::move(refused));
}

void EquipStrengthenModel::refine(const player::StrengthenEquipVO& piece, Callback<> refused)
{
    send(GatewayReqSignal::TYPE_EQUIPMENT_REFINE, piece, piece.refineProp, std::move(refused));
}

// If the cell holds no ItemPlayerVO, nothing is sent and `refused` is not called either.
void EquipStrengthenModel::send(network::AnsweredRequest<2> request, const player::StrengthenEquipVO& piece, const Record& argument,
                                Callback<> refused)
{
    const Weak item = dynamic_cast<ItemPlayerVO*>(piece.bagVO()->item()); // when the reply arrives, the piece may be in another cell
    if (!item) return;
    const auto apply = [this, item, refused](const Record& reply) {
        if (reply["code"].integer() != network::GatewayType::ROUTE_RETURN_OK) return refused();
        if (!item) return;
        // A reply without a finite rebuiltCount passes -1 instead of a count.
        item->updateAddProp(reply["addProp"], reply["rebuiltCount"].finite() ? reply["rebuiltCount"].integer() : -1);
        _bag->updatePlayerEquipmentReplaceState(); // its score has changed
    };
    _requests->send(request, {item->itemId, argument}, {this, apply});
}

}
