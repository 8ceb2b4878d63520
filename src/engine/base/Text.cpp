/*
 * Writes whole numbers below 1e15 without a point, 3.0 as 3, and others in the shortest form that
 * reads back.
 */
#include "engine/base/Text.h"

#include <charconv>

namespace engine
{

void appendText(std::string& to, double number)
{
    char digits[32];
    if (std::abs(number) < 1e15 && number == double(int64_t(number))) {
        to += std::to_string(int64_t(number));
        return;
    }
    const auto end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    to.append(digits, end);
}

}
