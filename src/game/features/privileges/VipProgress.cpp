/*
 * Turns the player's VIP level and recharges into the figures of the progress display, taking
 * negative input as 0.
 */
#include "game/features/privileges/VipProgress.h"

#include "game/mirror/player/PlayerRecords.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::privileges
{

VipProgress::VipProgress(const player::PlayerVipVO& vip) : level(std::max(vip.vip(), 0)), paid(std::max(vip.vipMoney(), 0))
{
    auto& injector = engine::Injector::current();
    const bool atMax = level >= injector.get<tables::StcConstDefineModel>().maxVipLevel();
    // The highest level aims at itself. Otherwise, level 3 with 500 paid of 800 gives next 4 and
    // missing 300.
    next = atMax ? level : level + 1;
    target = injector.get<tables::StcVIPDetailModel>().getVipDetail(next)->vipMoney;
    missing = atMax || paid >= target ? 0 : target - paid;
}

}
