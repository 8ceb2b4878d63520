/*
 * Registers the reputation model and its panel, and ties the server's task messages to the model's
 * methods.
 */
#include "game/features/reputation/ReputationMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::reputation
{

void wire(engine::Wiring& w)
{
    w.model<ReputationModel>();
    clearAtLogout<ReputationModel>();
    ui::panel<ReputationView, ReputationMediator>(w, ui::UILayerSignal::TYPE_SHOW_REPUTATION);

    using R = network::GatewayRespSignal;
    network::claim<&ReputationModel::addInitTask>(R::TYPE_TASK_INIT, "tasks");
    // addInitTask() adds and updates but removes nothing, so without clearing, tasks that a new
    // full list lacks would stay.
    network::renew<ReputationModel>(R::TYPE_TASK_INIT, &ReputationModel::clearForLogout);
    // The dot depends on the grow-up level, hence AFTER.
    network::claim<&ReputationModel::tellDot>(R::TYPE_INIT_GROW_UP, nullptr, network::GatewayResponseModel::AFTER);
    network::claim<&ReputationModel::addNewTask>(R::TYPE_TASK_NEW, "tasks");
    network::claim<&ReputationModel::addModifyTask>(R::TYPE_TASK_MODIFY, "tasks");
    network::claim<&ReputationModel::addDeleteTask>(R::TYPE_TASK_DELETE, "tasks");
}

}
