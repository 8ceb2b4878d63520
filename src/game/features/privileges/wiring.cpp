/*
 * Registers the models of these features and ties each panel's view and mediator to the signal
 * code that shows it.
 */
#include "game/features/privileges/FirstRechargeView.h"
#include "game/features/privileges/RechargeMediator.h"
#include "game/features/privileges/SunmarkMediator.h"
#include "game/features/privileges/VIPMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::privileges
{

void wire(engine::Wiring& w)
{
    using S = ui::UILayerSignal;
    w.model<VIPModel>();
    clearAtLogout<VIPModel>();
    w.model<SunmarkModel>();
    ui::panel<RechargeView, RechargeMediator>(w, S::TYPE_SHOW_RECHARGE);
    ui::panel<FirstRechargeView, FirstRechargeMediator>(w, S::TYPE_SHOW_FIRST_RECHARGE);
    ui::panel<VIPView, VIPMediator>(w, S::TYPE_SHOW_VIP);
    ui::panel<SunmarkView, SunmarkMediator>(w, S::TYPE_SHOW_SUNMARK);
    // Gift data also drives the main screen's button and dot, so init runs on the same message,
    // but in the AFTER place, once the gifts it reads have been taken in.
    network::claim<&SunmarkModel::init>(network::GatewayRespSignal::TYPE_GIFT_INIT, nullptr, network::GatewayResponseModel::AFTER);
}

}
