/*
 * Registers the two activity panels, each with its model, view, mediator and layer code, and
 * arranges for their entries to be cleared.
 */
#include "game/features/activities/ActivityPanelMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::activities
{

using namespace engine;
using S = ui::UILayerSignal;

// M is the mediator. Model must have a clearEntries method, as its address is handed to renew.
template<class Model, class View, class M>
static void wirePanel(Wiring& w, S::Code code)
{
    w.model<Model>();
    ui::panel<View, M>(w, code);
    clearAtLogout<Model>();
    network::renew<Model>(network::GatewayRespSignal::TYPE_ACTIVITY_GROUP_INIT, &Model::clearEntries);
    Injector::current().get<network::GatewayResponseModel>().buildLater([] { Injector::current().get<Model>(); });
}

void wire(Wiring& w)
{
    wirePanel<OpenServerModel, OpenServerView, OpenServerMediator>(w, S::TYPE_SHOW_OPEN_SERVER);
    wirePanel<WonderfulModel, WonderfulView, WonderfulMediator>(w, S::TYPE_SHOW_WONDERFUL);
    Injector::current().get<S>().add(&w, [](int code, const Payload&) {
        // Set on every such signal and not reset here.
        if (code == S::TYPE_UI_LAYER_SHOW) Injector::current().get<campaigns::ActivitesModel>().hostShown = true;
    });
}

}
