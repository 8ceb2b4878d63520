/*
 * Registers the activity model, has it cleared at logout, and routes three kinds of gateway push
 * to it; clearForLogout() is tied to the group push as well, so one method serves both cases.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::campaigns
{

void wire(engine::Wiring& w)
{
    w.model<ActivitesModel>();
    clearAtLogout<ActivitesModel>();

    using R = network::GatewayRespSignal;
    network::claim<&ActivitesModel::activityGroupInit>(R::TYPE_ACTIVITY_GROUP_INIT, "activityGroups");
    network::renew<ActivitesModel>(R::TYPE_ACTIVITY_GROUP_INIT, &ActivitesModel::clearForLogout);
    network::claim<&ActivitesModel::activityInit>(R::TYPE_ACTIVITY_INIT, "activities");
    network::claim<&ActivitesModel::activityChange>(R::TYPE_ACTIVITY_CHANGED, "activities");
}

}
