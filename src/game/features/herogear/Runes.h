#pragma once
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/tables/ItemTables.h"

// What the rune tab shares with its popups.
namespace game::herogear
{

using RuneRow = tables::Found<tables::TBLItemRuneVO>;

RuneRow runeOf(const BagVO* cell);
heroes::RuneVO* runeSlot(const heroes::HeroVO& hero, int pos); // from 1; null if the server has told of no such slot
RuneRow wornRune(const heroes::HeroVO& hero, int pos);

std::string runeLabel(RuneRow rune);                        // the names of its attributes, as in 破甲值/穿透值
std::string runeText(RuneRow rune, const char* sign = "+"); // the name and value of its attribute, as in 暴击概率+0.30%

}
