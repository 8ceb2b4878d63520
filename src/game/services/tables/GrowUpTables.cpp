/*
 * Finds grow-up rows by line and level, and single attributes within a row. The player and hero
 * lookups adjust the level and leave the search to getItem(); the assist table keeps an index of
 * its own, because its level is a text.
 */
#include "game/services/tables/GrowUpTables.h"

#include <algorithm>

namespace game::tables
{

static const PropertyValue* propertyOf(const Properties& properties, std::string_view key)
{
    const auto found = std::find_if(properties.begin(), properties.end(), [&](const PropertyValue& p) { return p.key == key; });
    return found == properties.end() ? nullptr : &*found;
}

static Id bonusLevel(Id level)
{
    // 0 becomes 1 and 5 stays 5; a level that is not a number passes through unchanged.
    return level.isNumber() && level.number() == 0 ? Id(1) : level;
}

const PropertyValue* TBLGrowUpPropPlayerVO::getProperty(std::string_view key) const
{
    return propertyOf(vecProp, key);
}

const PropertyValue* TBLGrowUpPropHeroVO::getProperty(std::string_view key) const
{
    return propertyOf(vecProp, key);
}

Found<TBLGrowUpPropPlayerVO> StcGrowUpPropPlayerModel::getItemVO(Id growUpId, Id level)
{
    return getItem(growUpId, bonusLevel(level));
}

Found<TBLGrowUpPropHeroVO> StcGrowUpPropHeroModel::getItemVO(Id growUpId, Id level)
{
    return getItem(growUpId, bonusLevel(level));
}

Found<TBLGrowUpAssistVO> StcGrowUpAssistModel::getItem(Id growUpId, std::string_view level)
{
    // decoded() fills the index, so the table has to be decoded before the search.
    checkDecode();
    const auto found = growUpId.isNumber() ? _byLevel.find({growUpId.number(), level}) : _byLevel.end();
    return found == _byLevel.end() ? nullptr : found->second;
}

void StcGrowUpAssistModel::decoded(std::span<TBLGrowUpAssistVO> rows)
{
    // The index keeps pointers to the rows and views of their level texts, so the rows must stay
    // where they are. Of two rows with the same line and level, the later one wins.
    for (const auto& row : rows) _byLevel[{row.growUpId, row.level}] = &row;
}

}
