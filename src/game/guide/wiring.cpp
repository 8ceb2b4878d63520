/*
 * Registers the tutorial's signals, models, command and views, and feeds the reward model from the
 * server's activity messages. Dispatching GuideCmdSignal runs GuideCmd, while GuideRewardModel
 * gets its data straight from the responses claimed at the end.
 */
#include "engine/wiring/Wiring.h"
#include "game/guide/GuideArrowModel.h"
#include "game/guide/GuideCmd.h"
#include "game/guide/GuideCmdSignal.h"
#include "game/guide/GuideRewardModel.h"
#include "game/guide/GuideRewardView.h"
#include "game/guide/GuideSignal.h"
#include "game/guide/GuideView.h"
#include "game/network/GatewayResponseModel.h"
#include "game/state/LogoutModel.h"
#include "game/ui/Panels.h"

namespace game::guide
{

void wire(engine::Wiring& w)
{
    w.signal<GuideSignal>();
    w.model<GuideArrowModel>();
    w.model<GuideRewardModel>();
    w.command<GuideCmdSignal, GuideCmd>();
    ui::layer<GuideView, GuideMediator>(w, ui::Panels::GUIDE);
    ui::panel<GuideRewardView, GuideRewardMediator>(w, ui::UILayerSignal::TYPE_SHOW_GUIDE_REWARD);
    clearAtLogout<&GuideRewardModel::clearForLogout>();

    // Beside the model of all activities.
    using R = network::GatewayRespSignal;
    using network::GatewayResponseModel;
    // The groups go to initData(). Both messages with single activities go to updateActivities(),
    // which therefore has to handle a first delivery as well as a change.
    network::claim<&GuideRewardModel::initData>(R::TYPE_ACTIVITY_GROUP_INIT, "activityGroups", GatewayResponseModel::AFTER);
    network::claim<&GuideRewardModel::updateActivities>(R::TYPE_ACTIVITY_INIT, "activities", GatewayResponseModel::AFTER);
    network::claim<&GuideRewardModel::updateActivities>(R::TYPE_ACTIVITY_CHANGED, "activities", GatewayResponseModel::AFTER);
}

}
