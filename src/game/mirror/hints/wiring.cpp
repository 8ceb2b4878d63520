/*
 * Registers the hint models; only the hub, GuideModel, is hooked to the logout and has its
 * construction arranged here.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/hints/GuideArtifactModel.h"
#include "game/mirror/hints/GuideHerosModel.h"
#include "game/mirror/hints/GuideInstanceModel.h"
#include "game/mirror/hints/GuideLotteryModel.h"
#include "game/mirror/hints/GuideModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::hints
{

void wire(engine::Wiring& w)
{
    using engine::Injector;
    w.model<GuidePlayerModel>();
    w.model<GuideHerosModel>();
    w.model<GuideArtifactModel>();
    w.model<GuideInstanceModel>();
    w.model<GuideLotteryModel>();
    w.model<GuideModel>();
    clearAtLogout<GuideModel>();
    // Passed as a callback instead of calling get() at once, because the hub injects models of
    // other modules, which may not be registered yet.
    Injector::current().get<network::GatewayResponseModel>().buildLater([] { Injector::current().get<GuideModel>(); });
}

}
