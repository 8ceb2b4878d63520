#pragma once
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/InstType.h"

namespace game::dream
{

// What sets the three dreams apart.
struct DreamRow {
    int type;                 // the id of its instance
    const char* name;         // the server's name for its battle reports and its rank list
    int profession, mainProp; // only skins of this profession and heroes of this main attribute may fight in it
};

inline constexpr std::array<DreamRow, 3> DREAMS{{
    {InstType::EMERALD_DREAM_ID_1, InstType::EMERALD_DREAM_1, PlayerType::PROFESSION_12, PlayerType::PROF_ATTR_STRE},
    {InstType::EMERALD_DREAM_ID_2, InstType::EMERALD_DREAM_2, PlayerType::PROFESSION_11, PlayerType::PROF_ATTR_DEXT},
    {InstType::EMERALD_DREAM_ID_3, InstType::EMERALD_DREAM_3, PlayerType::PROFESSION_13, PlayerType::PROF_ATTR_INTE},
}};

inline constexpr size_t HERO_PLACES = 4;

}
