#pragma once
#include "game/mirror/state/PropertyType.h"
#include "game/services/tables/Columns.h"

#include <limits>

namespace game
{

// The amount of one attribute. It holds no value (not a number) until one is read.
struct PropertyVO : tables::PropertyValue {
    explicit PropertyVO(const PropertyRow& row) : PropertyValue{row.key, std::numeric_limits<double>::quiet_NaN()} {}

    bool isEmpty = false; // the record that was last read into the whole set had no such key
    bool upFlag = false;  // a rise over the amount that it is compared with

    void parse(const engine::Record& amount); // a number, the text of one, or a list of the number and whether it rises
    std::string toString() const { return PropertyType::getAttributeByType(key, value); }
};

struct PropertyFactory {
    static std::optional<PropertyVO> createProperty(std::string_view key); // none where the key is no attribute
};

// One of each attribute.
class PropertySet
{
public:
    PropertySet();

    std::vector<PropertyVO> dicProperty; // in the order of PropertyType::ARR_PROPERTY

    const PropertyVO* getProperty(std::string_view key) const; // null where the key is no attribute
    double getPropertyValue(std::string_view key) const;       // 0 where there is none
    std::string getPropertyValueString(std::string_view key) const;
    void parseProperties(const engine::Record& record); // what the record lacks keeps its amount and is marked empty
};

// The attributes of one entity. Its main attribute is also available as a text.
class PropertyAllVO : public PropertySet
{
public:
    int entityId = 0, entityType = 0, level = 0;
    std::string name;

    void parse(const engine::Record& record);
    std::string getMainPropString(int kind) const; // kind: a PlayerType::MainAttribute; returns "0" for others
};

}
