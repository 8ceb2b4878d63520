/*
 * Looks up rune rows and turns them into text. A missing cell, slot or attribute gives an empty
 * result instead of an error.
 */
#include "game/features/herogear/Runes.h"

#include "game/mirror/state/PropertyVO.h"

namespace game::herogear
{

RuneRow runeOf(const BagVO* cell)
{
    // An item that isn't a rune gives an empty row too, as the cast then yields null.
    return cell ? dynamic_cast<const tables::TBLItemRuneVO*>(&*cell->tbl) : nullptr;
}

heroes::RuneVO* runeSlot(const heroes::HeroVO& hero, int pos)
{
    return pos >= 1 && pos <= std::ssize(hero.runes) ? hero.runes[size_t(pos - 1)].get() : nullptr;
}

RuneRow wornRune(const heroes::HeroVO& hero, int pos)
{
    const heroes::RuneVO* slot = runeSlot(hero, pos);
    return slot ? slot->tbl : RuneRow();
}

std::string runeLabel(RuneRow rune)
{
    // A missing attribute is looked up by an empty key.
    const auto named = [](const auto& property) { return PropertyFactory::createProperty(property ? property->key : ""); };
    const auto first = named(rune->property1), second = named(rune->property2);
    return PropertyType::getRunePropertyShowName(first ? &*first : nullptr, second ? &*second : nullptr);
}

std::string runeText(RuneRow rune, const char* sign)
{
    // The label may name two attributes, but the value is the first one's; without it the text is
    // empty.
    const auto& property = rune->property1;
    return property ? runeLabel(rune) + sign + PropertyType::getAttributeByType(property->key, property->value) : "";
}

}
