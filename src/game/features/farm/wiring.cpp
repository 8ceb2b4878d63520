/*
 * Registers the farm's signal, models and panels, and assigns the server's replies to the model
 * methods that handle them.
 */
#include "game/features/farm/BattleFarmModel.h"
#include "game/features/farm/ChangeTeamMediator.h"
#include "game/features/farm/FarmMediator.h"
#include "game/features/farm/FarmModel.h"
#include "game/features/farm/FarmSignal.h"
#include "game/features/farm/QuickFarmView.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::farm
{

void wire(engine::Wiring& w)
{
    w.signal<FarmSignal>();
    w.model<BattleFarmModel>();
    w.model<FarmModel>();
    clearAtLogout<BattleFarmModel>();
    // Drops the last quick run's result, so that the next login does not start with it.
    clearAtLogout<FarmModel>();
    ui::panel<FarmNewView, FarmMediator>(w, ui::UILayerSignal::TYPE_SHOW_FARM);
    ui::panel<QuickFarmView, QuickFarmMediator>(w, ui::UILayerSignal::TYPE_SHOW_QUICK_FARM);
    ui::panel<ChangeTeamView, ChangeTeamMediator>(w, ui::UILayerSignal::TYPE_SHOW_CHANGE_TEAM);

    using R = network::GatewayRespSignal;
    network::claim<&BattleFarmModel::addFarmSummary>(R::TYPE_FARM_SUMMARY);
    network::claim<&BattleFarmModel::addFarmMobs>(R::TYPE_FARM_MOBS);
    network::claim<&BattleFarmModel::addFarmRound>(R::TYPE_FARM_ROUND);
    network::claim<&BattleFarmModel::addFarmReward>(R::TYPE_FARM_REWARD);
    // A change of heroes and a change of profession share one handler: either reply goes to
    // finishBattle().
    network::claim<&BattleFarmModel::finishBattle>(R::TYPE_CHANGE_FARM_HEROS);
    network::claim<&BattleFarmModel::finishBattle>(R::TYPE_CHANGE_PROFESSION_RETURN);
    // The reply goes to the model, not to the dialog, so the result is recorded even if the player
    // has closed the dialog in the meantime.
    network::claim<&FarmModel::quickFarmReturn>(R::TYPE_QUICK_FARM_RETURN);
}

}
