#include "game/features/equipment/EquipStrengthenModel.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/StrengthenEquipVO.h"

namespace game::equipment
{

using namespace engine;
using network::GatewayReqSignal;

void EquipStrengthenModel::polish(const player::StrengthenEquipVO& piece)
{
    Record locks = Record::list();
    for (const std::string& key : piece.arrPropLock()) locks.add(key);
    send(GatewayReqSignal::TYPE_EQUIPMENT_REFRESH, piece, locks);
}

void EquipStrengthenModel::refine(const player::StrengthenEquipVO& piece)
{
    send(GatewayReqSignal::TYPE_EQUIPMENT_REFINE, piece, piece.refineProp);
}

void EquipStrengthenModel::send(network::AnsweredRequest<2> request, const player::StrengthenEquipVO& piece, const Record& argument)
{
    const Weak item = dynamic_cast<ItemPlayerVO*>(piece.bagVO()->item()); // when the reply arrives, the piece may be in another cell
    if (!item) return;
    const auto apply = [this, item](const Record& reply) {
        if (!item) return;
        item->updateAddProp(reply["addProp"], reply["rebuiltCount"].finite() ? reply["rebuiltCount"].integer() : -1);
        _bag->updatePlayerEquipmentReplaceState(); // its score has changed
    };
    _requests->send(request, {item->itemId, argument}, {this, apply});
}

}
