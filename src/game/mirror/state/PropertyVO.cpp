/*
 * Reads attribute amounts from records and gives them out as numbers or texts. A set creates one
 * amount for each row of the attribute table, then finds it by the row's position, and later
 * records overwrite the amounts in place.
 */
#include "game/mirror/state/PropertyVO.h"

#include "game/mirror/state/Keys.h"
#include "game/mirror/state/PlayerType.h"

namespace game
{

using engine::Record;

void PropertyVO::parse(const Record& amount)
{
    const Record& first = amount.isList() ? amount[0] : amount;
    if (amount.isList()) upFlag = amount[1].truth();
    // Anything that is neither text nor a finite number leaves the amount without a value. The
    // list [30, true] gives 30 and sets upFlag.
    value = first.isText() ? tables::leadingNumber(first.view()) : first.finite().value_or(std::numeric_limits<double>::quiet_NaN());
}

std::optional<PropertyVO> PropertyFactory::createProperty(std::string_view key)
{
    const PropertyRow* row = PropertyType::find(key);
    return row ? std::optional(PropertyVO(*row)) : std::nullopt;
}

PropertySet::PropertySet()
{
    dicProperty.reserve(PropertyType::ARR_PROPERTY.size());
    for (const PropertyRow& row : PropertyType::ARR_PROPERTY) dicProperty.emplace_back(row);
}

const PropertyVO* PropertySet::getProperty(std::string_view key) const
{
    const PropertyRow* row = PropertyType::find(key);
    // "bangRate" is row 7, so its amount is dicProperty[7]. This holds only while nobody sorts,
    // inserts or erases there.
    return row ? &dicProperty[size_t(row - PropertyType::ARR_PROPERTY.data())] : nullptr;
}

double PropertySet::getPropertyValue(std::string_view key) const
{
    const PropertyVO* property = getProperty(key);
    // Turning a missing amount into 0 lets callers add up results without spreading NaN.
    return property && !std::isnan(property->value) ? property->value : 0;
}

std::string PropertySet::getPropertyValueString(std::string_view key) const
{
    const PropertyVO* property = getProperty(key);
    return property ? property->toString() : "0";
}

void PropertySet::parseProperties(const Record& record)
{
    for (PropertyVO& property : dicProperty) {
        const Record& amount = record[property.key];
        property.isEmpty = amount.isNothing();
        if (!property.isEmpty) property.parse(amount);
    }
}

void PropertyAllVO::parse(const Record& record)
{
    Keys::from(record)("entityId", entityId)("entityType", entityType)("name", name)("level", level);
    parseProperties(record);
}

std::string PropertyAllVO::getMainPropString(int kind) const
{
    const char* key = PlayerType::mainProp(kind);
    // With 120 strength, kind 1 gives "力量 +120".
    return key ? std::string(PropertyType::ATTR_KEY(key)) + " +" + getPropertyValueString(key) : "0";
}

}
