/*
 * Compares line-ups and turns them into lists of a fixed length.
 */
#include "game/mirror/lineup/Lineup.h"

#include <algorithm>
#include <set>

namespace game::lineup
{

bool Lineup::holds(int cardId) const
{
    return std::ranges::find(heroes, cardId) != heroes.end();
}

bool Lineup::sameHeroes(const std::vector<int>& cardIds) const
{
    // Sets ignore order and repeats: cards 3, 0, 5 match heroes 5, 3.
    std::set<int> others(cardIds.begin(), cardIds.end());
    others.erase(0);
    return others == std::set<int>(heroes.begin(), heroes.end());
}

std::vector<int> Lineup::padded(size_t places) const
{
    std::vector<int> all = heroes;
    // This can also shorten: for 3 places, 7, 9 becomes 7, 9, 0, but a fourth hero is dropped.
    all.resize(places);
    return all;
}

engine::Record Lineup::cardList(size_t places) const
{
    const std::vector<int> all = padded(places);
    return engine::Record::list(std::vector<engine::Record>(all.begin(), all.end()));
}

}
