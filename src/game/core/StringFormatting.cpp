#include "game/core/StringFormatting.h"

#include <cmath>

namespace game
{

std::string StringFormatting::formatNumber(double value, int digits)
{
    if (!std::isfinite(value)) value = 0;
    value += std::copysign(0.000001, value); // a value stored just below a step belongs to that step
    char text[400];
    const int length = std::snprintf(text, sizeof text, "%.9f", value); // more decimals than are ever shown
    const size_t point = std::string_view(text, size_t(length)).find('.');
    return std::string(text, digits > 0 ? point + 1 + size_t(std::min(digits, 9)) : point);
}

std::string StringFormatting::formatPercentage(double value, int digits, bool times100)
{
    return formatNumber(times100 ? value * 100 : value, digits) + "%";
}

}
