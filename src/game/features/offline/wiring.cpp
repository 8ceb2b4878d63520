/*
 * Registers the offline report's record, model and panel, and routes two server responses to the
 * model.
 */
#include "game/features/offline/OfflineBattleMediator.h"
#include "game/features/offline/OfflineBattleModel.h"
#include "game/features/offline/OfflineBattleVO.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::offline
{

void wire(engine::Wiring& w)
{
    w.model<OfflineBattleVO>();
    w.model<OfflineBattleModel>();
    ui::panel<OfflineBattleView, OfflineBattleMediator>(w, ui::UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE);

    using R = network::GatewayRespSignal;
    // Both handlers end in setAllReward() and fill the same record, so the later valid response
    // decides its map and battle count.
    network::claim<&OfflineBattleModel::setAllReward>(R::TYPE_OFFLINE_ALL_REWARD);
    network::claim<&OfflineBattleModel::setCurrencyReward>(R::TYPE_OFFLINE_CURRENCY_REWARD);
}

}
