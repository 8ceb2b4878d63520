/*
 * Registers the models for ranks and achievements, ties the achievement signal to its command, and
 * routes the replies to the models.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/ranks/AchievementCmd.h"
#include "game/mirror/ranks/AchievementCmdSignal.h"
#include "game/mirror/ranks/AchievementModel.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::ranks
{

void wire(engine::Wiring& w)
{
    w.model<RankingListModel>();
    w.model<AchievementModel>();
    w.command<AchievementCmdSignal, AchievementCmd>();
    clearAtLogout<RankingListModel>();
    clearAtLogout<AchievementModel>();

    using R = network::GatewayRespSignal;
    // One handler serves all three codes, since it finds the store by the rankName in the data and
    // not by the code.
    for (const auto code : {R::TYPE_REQUEST_RANK_RETURN, R::TYPE_REQUEST_RANK_SECTION_RETURN, R::TYPE_REQUEST_CROSS_RANK_RETURN})
        network::claim<&RankingListModel::setRequstRankData>(code, "rankListData");
    // The panel's replies need a claim of their own: setRankData fills the boards and sends the
    // next request, which setRequstRankData does not do.
    network::claim<&RankingListModel::setRankData>(R::TYPE_RANKING_REQUEST_RETURN);
    network::claim<&RankingListModel::setNoteItemData>(R::TYPE_NOTE_ITEM_RETURN);
    network::claim<&AchievementModel::setAchievementData>(R::TYPE_ACHIEVEMENT_QUERY_RETURN, "hostAchiveList");
}

}
