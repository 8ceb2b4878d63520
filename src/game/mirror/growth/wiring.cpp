/*
 * Registers the place-strengthening and artifact models and binds gateway responses to their
 * methods, so that a response goes straight to the model that keeps its state.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/growth/ArtifactModel.h"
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
    w.signal<ArtifactSignal>();
    w.model<ArtifactModel>();
    // TYPE_INIT_GROW_UP is claimed twice: one response feeds both models.
    claim<&ArtifactModel::initAllAritfact>(R::TYPE_INIT_GROW_UP);
    claim<&ArtifactModel::artifactResult>(R::TYPE_ARTIFACT_RISE_RETURN);
    claim<&ArtifactModel::magicBookResult>(R::TYPE_MAGIC_BOOK_RISE_RETURN);
}

}
