#include "game/toolkit/guide/GuideLessons.h"

#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/InstType.h"
#include "game/toolkit/guide/GuideArrowModel.h"

namespace game::guide
{

static constexpr int TEAM = 4; // heroes in a full farm team; the training's lessons need as many

bool GuideLessons::holds(int typeId, int count) const
{
    return game::holds(_cells->getItemsByTypeId(typeId), count);
}

bool GuideLessons::mayFight(int instance) const
{
    const player::InstanceVO* record = _player->instInfoLst->getInstance(instance);
    return record && record->leftTickets > 0;
}

GuideLessons::Plan GuideLessons::plan(size_t firstReward, size_t lastReward)
{
    const auto leadsTo = [&](size_t reward) { return firstReward <= reward && reward <= lastReward; };
    GuideArrowModel& make = *_arrows;
    Plan plan;
    auto& groups = plan.groups;

    // These lessons come before every reward: the player puts to use what the last reward has brought.
    const bool summons = !_player->heros->getAllCanSummon().empty();
    const int heroes = _player->heros->summonedHerosCount() + summons;
    if (summons) groups.push_back(make.getSummonHero(1));
    if (std::ssize(_player->heros->arrAllFighted) < std::min(heroes, TEAM)) groups.push_back(make.getSetFightHero(1));
    plan.gated = !groups.empty();

    const auto& skins = _skins->skin11.skinList; // a beginner's profession; its page opens with the first skin
    const player::PlayerSkinDataVO* skin = skins.empty() ? nullptr : skins.front().get();
    const bool star = skin && skin->canStar(0), quality = skin && skin->canQuality();
    if (holds(ItemType::EXPERIENCE_SCROLL) || star || quality) groups.push_back(make.getPlayerGuide(star, quality));

    if (leadsTo(1)) {
        if (heroes >= TEAM) groups.push_back(make.getHeroTrainGuide());
        if (mayFight(InstType::ARENA_PLAYER_1X1_ID)) groups.push_back(make.getArenaGuide(true, false, false));
    }
    if (leadsTo(2)) {
        if (heroes >= TEAM) groups.push_back(make.getHeroTrainStarAndFruitAndRuneGuide());
        if (mayFight(InstType::SAVIOR_TOWER_ID)) groups.push_back(make.getSaviorTowerGuide());
        if (mayFight(InstType::FAITH_TEMPLE_ID) && _player->expValue.level() >= InstType::FAITH_TEMPLE_LEVEL)
            groups.push_back(make.getFaithTempleGuide(false));
        // A lesson must not cost diamonds, so each needs its tickets. The grid's lesson throws the dice five times.
        const bool turntable = holds(ItemType::TURNTABLE_TICKET), deepSea = holds(ItemType::DEEP_SEA_TICKET),
                   grid = holds(ItemType::DICE, 5);
        if (turntable || deepSea || grid) groups.push_back(make.getLotteryGuide(turntable, deepSea, grid));
    }
    return plan;
}

}
