#pragma once
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/tables/ItemTables.h"

// What the rune tab and its popups read and write alike.
namespace game::herogear
{

using RuneRow = tables::Found<tables::TBLItemRuneVO>;

RuneRow runeOf(const BagVO* cell);
heroes::RuneVO* runeSlot(const heroes::HeroVO& hero, int pos); // from 1; null where the server has told of no such slot
RuneRow wornRune(const heroes::HeroVO& hero, int pos);

std::string runeLabel(RuneRow rune);                        // 破甲值/穿透值
std::string runeText(RuneRow rune, const char* sign = "+"); // 暴击概率+0.30%

}
