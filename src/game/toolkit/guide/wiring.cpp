/*
 * Registers the guide's signal, models, command and two views with the wiring it is handed.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmd.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideLessons.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/guide/GuideRewardView.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/guide/GuideView.h"
#include "game/toolkit/ui/Panels.h"

namespace game::guide
{

void wire(engine::Wiring& w)
{
    w.signal<GuideSignal>();
    w.model<GuideArrowModel>();
    w.model<GuideLessons>();
    w.model<GuideRewardModel>();
    w.command<GuideCmdSignal, GuideCmd>();
    ui::layer<GuideView, GuideMediator>(w, ui::Panels::GUIDE);
    ui::panel<GuideRewardView, GuideRewardMediator>(w, ui::UILayerSignal::TYPE_SHOW_GUIDE_REWARD);
    clearAtLogout<GuideRewardModel>();
    // The callback drops what it gets: the lookup itself is the point, as it makes the injector
    // supply the reward model even if no view has asked for it yet.
    engine::Injector::current().get<network::GatewayResponseModel>().buildLater(
        [] { engine::Injector::current().get<GuideRewardModel>(); });
}

}
