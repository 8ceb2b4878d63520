#pragma once
#include "engine/base/Record.h"

#include <vector>

namespace game::lineup
{

// Who fights: heroes by their cards, without gaps, and in some fights the player in one of the skins.
struct Lineup {
    std::vector<int> heroes;
    int profession = 0, skinId = 0; // 0: without the player

    bool holds(int cardId) const;
    bool sameHeroes(const std::vector<int>& cardIds) const; // in any order; a 0 is nobody
    std::vector<int> padded(size_t places) const;           // with 0 for each empty place
    engine::Record cardList(size_t places) const;           // padded(), for a request
};

}
