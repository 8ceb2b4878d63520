#include "game/features/mainui/ComingView.h"
#include "game/features/mainui/FeatureNews.h"
#include "game/features/mainui/MainUIMediator.h"
#include "game/features/mainui/SkyBoxView.h"
#include "game/features/mainui/WelcomeView.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::mainui
{

void wire(engine::Wiring& w)
{
    ui::layer<SkyBoxView, SkyBoxMediator>(w, ui::Panels::SKY);
    ui::layer<MainUILayer, MainUIMediator>(w, ui::Panels::MAIN);
    ui::panel<WelcomeView, WelcomeMediator>(w, ui::UILayerSignal::TYPE_SHOW_WELCOME);
    ComingView::standIn(w);

    w.model<FeatureNews>();
    clearAtLogout<&FeatureNews::clearForLogout>();
    using R = network::GatewayRespSignal;
    network::claim<&FeatureNews::activityGroups>(R::TYPE_ACTIVITY_GROUP_INIT, "activityGroups");
    network::claim<&FeatureNews::activities>(R::TYPE_ACTIVITY_INIT, "activities");
    network::claim<&FeatureNews::activities>(R::TYPE_ACTIVITY_CHANGED, "activities");
    network::claim<&FeatureNews::gifts>(R::TYPE_GIFT_INIT, "gifts");
    network::claim<&FeatureNews::gift>(R::TYPE_GIFT_GET, "gift");
    for (const auto code : {R::TYPE_TASK_INIT, R::TYPE_TASK_NEW, R::TYPE_TASK_MODIFY}) network::claim<&FeatureNews::tasks>(code, "tasks");
    network::claim<&FeatureNews::tasksGone>(R::TYPE_TASK_DELETE, "tasks");
}

}
