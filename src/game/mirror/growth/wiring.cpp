#include "engine/wiring/Wiring.h"
#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::growth
{

void wire(engine::Wiring& w)
{
    using network::claim;
    using R = network::GatewayRespSignal;
    w.model<PlaceStrengthenModel>();
    claim<&PlaceStrengthenModel::linesArrived>(R::TYPE_INIT_GROW_UP);
    claim<&PlaceStrengthenModel::upgradeReturn>(R::TYPE_PLACE_STRENGTHEN_UPGRADE_RETURN);
}

}
