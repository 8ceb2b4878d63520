/*
 * Builds the lists of heroes and skins offered for a line-up, and adds up a line-up's power. Each
 * call reads the owning models afresh and returns plain pointers into them, so a result must not
 * outlive those records.
 */
#include "game/mirror/lineup/ChangeLineupModel.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/PlayerTables.h"

namespace game::lineup
{

using heroes::HeroVO;
using player::PlayerSkinDataVO;

ChangeLineupModel::Heroes ChangeLineupModel::herosByMainProp(int mainProp) const
{
    Heroes all = _heroes->getAllSummoned(true); // sorted: sortByPower() keeps this order where the power is equal
    if (mainProp != ANY) std::erase_if(all, [=](const HeroVO* hero) { return hero->entity.mainProp != mainProp; });
    sortByPower(all);
    return all;
}

ChangeLineupModel::Skins ChangeLineupModel::playerSkinsByProfession(int profession) const
{
    Skins all;
    for (const player::PlayerSkinVO* holder : {&_skins->skin11, &_skins->skin12, &_skins->skin13})
        for (const auto& skin : holder->skinList)
            if (skin->skinInfo() && skin->skinInfo()->star() != 0 && (profession == ANY || skin->profession == profession))
                all.push_back(skin.get());
    // The negated sortId puts the highest first, and the lower skin id wins a tie: sortId 5 with
    // id 2, 5 with 1 and 9 with 7 come out as ids 7, 1, 2.
    std::ranges::sort(all, {}, [](const PlayerSkinDataVO* skin) { return std::pair(-skin->skinTBL->sortId, skin->skinInfo()->skinid); });
    return all;
}

ChangeLineupModel::Heroes ChangeLineupModel::herosOf(const std::vector<int>& cardIds) const
{
    Heroes all;
    // Keeps the order of the cards and any repeats, so a card listed twice counts twice in
    // power().
    for (const int card : cardIds)
        if (HeroVO* hero = _heroes->getHeroByHeroCardId(card); hero && hero->summoned) all.push_back(hero);
    return all;
}

int64_t ChangeLineupModel::power(const Lineup& lineup) const
{
    int64_t sum = _player->calcPlayerPower(lineup.profession);
    for (const HeroVO* hero : herosOf(lineup.heroes)) sum += hero->power();
    return sum;
}

std::vector<int> ChangeLineupModel::getHerosCardID(const Heroes& heroes)
{
    std::vector<int> cards;
    for (const HeroVO* hero : heroes)
        if (hero) cards.push_back(hero->heroCardId());
    return cards;
}

void ChangeLineupModel::sortByPower(Heroes& heroes)
{
    // Reads the power through each pointer, so the list must hold no null, although
    // getHerosCardID() accepts one.
    std::ranges::stable_sort(heroes, std::greater(), &HeroVO::power);
}

}
