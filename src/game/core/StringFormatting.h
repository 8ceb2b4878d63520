#pragma once
#include <string>

namespace game
{

// Numbers as the player reads them.
struct StringFormatting {
    static std::string formatNumber(double value, int digits); // further digits are dropped, never rounded up
    static std::string formatPercentage(double value, int digits = 2, bool times100 = true);
};

}
