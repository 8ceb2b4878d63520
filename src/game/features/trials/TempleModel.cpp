/*
 * Holds what the temple of faith offers on the server's current day and whether a cross-server
 * list exists. initBossInfo() loads boss and rewards from the tables, while crossQueryReturn()
 * evaluates the server's reply and notifies the screens of a change.
 */
#include "game/features/trials/TempleModel.h"

#include "engine/base/Clock.h"
#include "game/features/trials/TempleSignal.h"
#include "game/services/core/InstType.h"
#include "game/services/network/GatewayRequests.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/RewardTables.h"

namespace game::trials
{

using namespace engine;

static LocalTime now()
{
    return Clock::local(Injector::current().get<network::ServerTimeModel>().date());
}

void TempleModel::initBossInfo()
{
    const int today = now().day;
    // Loads once per day. After a logout _day is -1, which matches no day of the month, so the
    // next call loads again.
    if (std::exchange(_day, today) == today) return;
    Injector& all = Injector::current();
    bossInfo = all.get<tables::StcFaithTempleModel>().getTBLVO(today);
    vecReward.clear();
    const auto rankType = all.get<tables::StcRankTypeModel>().getTBLVOByName(InstType::FAITH_TEMPLE);
    if (!rankType) return;
    const std::vector<std::string> ids = rankType->getReward();
    for (size_t i = 0; i < std::min(ids.size(), REWARDS); ++i) {
        const auto row = all.get<tables::StcRankRewardModel>().getTBLVO(ids[i]);
        // A missing row is left out without a gap: four ids with one unknown give three rewards.
        if (!row) continue;
        TempleRewardVO& reward = vecReward.emplace_back();
        reward.tblRankRewardVO = row;
        reward.bagVO.setTypeId(row->typeId);
    }
}

bool TempleModel::isOpen() const
{
    const auto hours = Injector::current().get<tables::StcInsTemporaryModel>().getItemVO(InstType::FAITH_TEMPLE_ID);
    const LocalTime time = now();
    // Without a row for the hours the temple counts as closed.
    return hours && hours->isOpenTime(time.hour, time.minute);
}

void TempleModel::crossQueryReturn(const Record& reply)
{
    constexpr const char* NO_CROSS_LIST = "1504";
    const int code = reply["code"].integer();
    const bool has = code == network::GatewayType::ROUTE_RETURN_OK;
    const bool lacks = code == network::GatewayType::ROUTE_RETURN_FAIL && reply["subCode"].text() == NO_CROSS_LIST;
    // `has` and `lacks` cannot both be true, so equal means both are false, as with some other
    // failure. A first reply that there is no list changes nothing either, since hasCross starts
    // as false.
    if (has == lacks || has == hasCross) return; // says nothing of it, or nothing new
    // Set before the dispatch, because TemplePrepareMediator::showLists() reads it in response.
    hasCross = has;
    _signal->dispatch(has ? TempleSignal::TYPE_HAVE_CROSS : TempleSignal::TYPE_CAN_NOT_CROSS);
}

}
