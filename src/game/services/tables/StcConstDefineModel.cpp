/*
 * Holds the game's named constants. decode() checks and stores them, and the getters call
 * checkDecode() before they touch the values.
 */
#include "game/services/tables/StcConstDefineModel.h"

#include "engine/base/Log.h"

#include <stdexcept>

namespace game::tables
{

void StcConstDefineModel::decode(std::string_view content)
{
    std::string error;
    auto values = engine::Record::parse(content, &error);
    if (!values || !values->isMap()) throw std::runtime_error("no object of named values: " + error);
    static constexpr const char* LISTS[] = {"GrowUpLimit",
#define X(name, key) #key,
                                            LIST_CONSTANTS(X)
#undef X
    };
    // A constant that should be a list but isn't gets removed, so that it counts as absent when
    // read. Absent ones pass without a warning.
    for (const char* key : LISTS) {
        if (!values->has(key) || (*values)[key].isList()) continue;
        engine::Log::warning("table ", fileName(), ": ", key, " is no list");
        values->remove(key);
    }
    _values = std::move(*values);
    // If a growUpId occurs twice, the later line wins.
    for (const auto& line : _values["GrowUpLimit"].items()) _growUpLimit[line["growUpId"].integer()] = line["limitLevel"].integer();
}

const engine::Record& StcConstDefineModel::value(std::string_view key)
{
    checkDecode();
    return _values[key];
}

// NaN stands for a constant without a finite number; test for it with std::isnan, as comparisons
// with NaN are false.
double StcConstDefineModel::real(std::string_view key)
{
    return value(key).finite().value_or(std::numeric_limits<double>::quiet_NaN());
}

std::vector<int> StcConstDefineModel::list(std::string_view key)
{
    std::vector<int> numbers;
    for (const auto& item : value(key).items()) numbers.push_back(item.integer());
    return numbers;
}

const std::map<int, int>& StcConstDefineModel::dicGrowUpLimit()
{
    checkDecode();
    return _growUpLimit;
}

// Quality 3 reads "EquipQualityPropValRate_3". A quality outside 1 to 6 gives 0, but a missing
// constant gives NaN.
double StcConstDefineModel::equipQualityPropValRate(int quality)
{
    return quality >= 1 && quality <= 6 ? real("EquipQualityPropValRate_" + std::to_string(quality)) : 0;
}

}
