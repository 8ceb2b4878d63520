/*
 * Turns the numbers for professions, main attributes, quality and awakening into texts, keys or
 * coloured markup. The functions keep no state and depend only on their arguments.
 */
#include "game/mirror/state/PlayerType.h"

#include "game/mirror/state/ItemType.h"
#include "game/services/core/HTMLFormatting.h"

namespace game
{

std::string PlayerType::PROFESSION_NAME(int profession)
{
    switch (profession) {
    case 0: return "通用";
    case PROFESSION_11: return "猎魔人";
    case PROFESSION_12: return "圣教军";
    case PROFESSION_13: return "魔法师";
    default: return "";
    }
}

std::string PlayerType::PROFESSION_ENGLISH_NAME(int profession)
{
    switch (profession) {
    case 0: return "aa";
    case PROFESSION_11: return "hunter";
    case PROFESSION_12: return "paladin";
    case PROFESSION_13: return "magic";
    default: return "";
    }
}

// The result is a constant of PropertyType, so nobody has to free it, but callers must test for
// null before making a string of it.
const char* PlayerType::mainProp(int attribute)
{
    switch (attribute) {
    case PROF_ATTR_STRE: return PropertyType::PROPERTY_PROP_STRE;
    case PROF_ATTR_DEXT: return PropertyType::PROPERTY_PROP_DEXT;
    case PROF_ATTR_INTE: return PropertyType::PROPERTY_PROP_INTE;
    default: return nullptr;
    }
}

std::string PlayerType::formatQuality(int quality)
{
    static const char* names[] = {"白", "绿", "蓝", "紫", "橙"};
    // From 6 on, the number counts the steps above orange: 7 gives "橙2". Subtracting in 64 bits
    // keeps even the smallest int from overflowing.
    return quality >= 1 && quality <= 5 ? names[quality - 1] : "橙" + std::to_string(int64_t(quality) - 5);
}

std::string PlayerType::formatAwaken(int star)
{
    // Stars up to 5 give "0阶", and 8 stars give "3阶".
    return std::to_string(std::max(star, 5) - 5) + "阶";
}

std::string PlayerType::getNameColorByQuality(int quality, const std::string& text)
{
    return HTMLFormatting::spanNode(text, std::string("f12_") + ItemType::qualityColor(quality, ItemType::GOLD) + "_tac");
}

}
