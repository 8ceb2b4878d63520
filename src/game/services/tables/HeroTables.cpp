/*
 * Picks, once the star table is decoded, the row with the fewest stars for each hero card and
 * keeps pointers to those rows.
 */
#include "game/services/tables/HeroTables.h"

#include <algorithm>

namespace game::tables
{

void StcPropHeroStarModel::decoded(std::span<TBLPropHeroStarVO> rows)
{
    Groups<TBLPropHeroStarVO, &TBLPropHeroStarVO::heroCardId> cards;
    _allHeros.clear();
    for (const auto& [card, stars] : cards.all(rows))
        _allHeros.push_back(*std::min_element(stars.begin(), stars.end(), [](auto* a, auto* b) { return a->heroStar < b->heroStar; }));
}

}
