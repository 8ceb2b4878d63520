/*
 * Builds the records of artifacts and magic books from their tables, and handles the replies to
 * rises, which both kinds share. A failure is announced with the reply; a success lets the next
 * automatic rise go and shows the blessing gained.
 */
#include "game/mirror/growth/ArtifactModel.h"

#include "game/services/core/GainLine.h"
#include "game/services/network/GatewayRequests.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/PlayerTables.h"

namespace game::growth
{

using network::GatewayType;

void ArtifactModel::initAllAritfact()
{
    if (!arrAllArtifact.empty() || !arrAllMagicBook.empty()) return;
    engine::Injector& injector = engine::Injector::current();
    for (const auto& row : injector.get<tables::StcArtifactTBLModel>().getAllItems())
        arrAllArtifact.push_back(std::make_unique<ArtifactVO>(row.id, row.growUpId, &row));
    for (const auto& row : injector.get<tables::StcMagicBookModel>().getAllItems())
        arrAllMagicBook.push_back(std::make_unique<MagicBookVO>(row.id, row.growUpId));
    signal->dispatch(ArtifactSignal::TYPE_ARRIVED);
}

void ArtifactModel::artifactResult(const engine::Record& reply)
{
    const int code = reply["code"].integer(), times = reply["bangTimes"].integer();
    if (code == GatewayType::ROUTE_RETURN_FAIL) signal->dispatch(ArtifactSignal::TYPE_RISE_FAILED, reply);
    if (code != GatewayType::ROUTE_RETURN_OK) return;
    // Set before the check of blessVal, or a granted reply without that number would hold up the
    // next automatic rise.
    serverReturn = true;
    if (!reply["blessVal"].finite()) return;
    // A blessVal of 10 with bangTimes 3 shows a gain of 30.
    const std::string gain = engine::text("祝福值 +", reply["blessVal"].number() * times, " ");
    _session->dispatch(network::SessionSignal::TYPE_SHOW_GAIN, gainLine(gain, "暴击倍数x", times));
}

}
