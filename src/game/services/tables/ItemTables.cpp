/*
 * Computes sort keys and named attributes of runes, value ranges of equipment and gear scores.
 * Ranges and scores share columnOf(), since strength, agility and intelligence have one common
 * column.
 */
#include "game/services/tables/ItemTables.h"

namespace game::tables
{

void TBLItemRuneVO::derive()
{
    // Level 3 gives 997, so an ascending sort puts higher levels first. The subtraction is done in
    // 64 bits so that it can't overflow.
    pos = int(1000 - int64_t(runeLevel));
    sortType = id;
    const auto use = [&](std::initializer_list<std::string_view> keys) {
        for (const auto key : keys) vecProperty.push_back({key, getPropertyValue(key).number()});
        property1 = vecProperty[0];
        if (keys.size() == 2) property2 = vecProperty[1];
    };
    switch (useFor) {
    case 1: use({"propEndu"}); break;
    case 2:
        use({"attackMin", "attackMax"});
        // property2 was copied before this, so it still holds attackMax.
        vecProperty.pop_back(); // the tip shows both in one line
        break;
    case 3: use({"addBreakArmorDamage", "addBreakResistDamage"}); break;
    case 4: use({"decBreakArmorDamage", "decBreakResistDamage"}); break;
    case 5: use({"realDamage"}); break;
    case 6: use({"addPhysics", "addIce", "addFire", "addFlash", "addPoison", "addHoly"}); break;
    case 7: use({"bangRate"}); break;
    case 8: use({"bangDamage"}); break;
    }
}

// The column that serves an attribute of the player's equipment.
static std::string_view columnOf(std::string_view attribute)
{
    const bool main = attribute == "propStre" || attribute == "propDext" || attribute == "propInte";
    return main ? "mainPropValue" : attribute;
}

TBLItemPlayerValueVO::Range TBLItemPlayerValueVO::getRangeNumber(std::string_view range, double rate)
{
    const double min = leadingNumber(range.substr(0, range.find('-')));
    // Skips the hyphen itself; without one, the maximum is read from an empty text.
    const double max = leadingNumber(range.substr(std::min(range.size(), range.find('-')) + (range.find('-') != range.npos)));
    // "10-20" at rate 0.5 gives 10 to 15.
    return {min, rate == 1 ? max : min + (max - min) * rate};
}

TBLItemPlayerValueVO::Range TBLItemPlayerValueVO::getMinAndMax(std::string_view attribute, double rate) const
{
    return getRangeNumber(getText(columnOf(attribute)), rate);
}

double TBLItemGearScoreVO::scoreOf(std::string_view attribute, double value) const
{
    // A single NaN would otherwise spoil the whole sum in calcGearScore().
    return std::isnan(value) ? 0 : value * getPropertyValue(columnOf(attribute)).number();
}

int StcItemGearScoreModel::roundedUp(double sum)
{
    return engine::Record(std::ceil(sum)).integer();
}

}
