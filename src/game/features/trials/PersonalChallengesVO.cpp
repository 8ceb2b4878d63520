/*
 * Looks up the table row of a challenge and derives the tier, the reward and the boss's look from
 * it and the player's level. The server's record is fetched anew at each call of instVO().
 */
#include "game/features/trials/PersonalChallengesVO.h"

#include "game/mirror/player/DailyRecords.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/PlayerTables.h"

namespace game::trials
{

void PersonalChallengesVO::init(int playerPeakLevel)
{
    constexpr int64_t TIER = 10;
    engine::Injector& all = engine::Injector::current();
    // Rounds up to a full ten: 10 stays 10, 11 gives 20, and 0 or less counts as 1 and gives 10.
    peakLevel = (std::max(playerPeakLevel, 1) + TIER - 1) / TIER * TIER;
    // The row is searched with the level itself, not with the rounded tier.
    tbl = all.get<tables::StcInsHeartDevilModel>().getItem(playerPeakLevel, profession);
    item = tbl ? RewardCells(tbl->itemId[1], tbl->itemNum[1]) : RewardCells();
    if (!tbl) return;

    auto skin = std::make_shared<player::SkinInfoVO>();
    skin->skinid = tbl->skinID;
    skin->star = 9;
    skin->awaken = 9;
    skin->quality = 20;
    skinVO.skinName = all.get<tables::StcPlayerSkinNameModel>().getItem(tbl->skinID);
    skinVO.setSkinInfo(std::move(skin));
}

player::InstanceVO* PersonalChallengesVO::instVO() const
{
    return tbl ? engine::Injector::current().get<player::InstInfoListVO>().getInstance(tbl->fightMode) : nullptr;
}

}
