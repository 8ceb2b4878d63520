#pragma once
#include <string>
#include <vector>

namespace game
{

// Numbers as the player reads them. What does not fit is cut off, never rounded up.
struct StringFormatting {
    static std::string formatDigit(double value, int width = 2);   // 7 is "07"
    static std::string formatNumber2a(double value, int mode = 1); // `mode` 1: 12345万; 2: 1亿2345万
    static std::string formatNumber(double value, int digits);     // `digits`: after the decimal point
    static std::string formatPercentage(double value, int digits = 2, bool times100 = true);
    static std::vector<std::string> stringSplit(const std::string& text); // "1,3-5" is 1, 3, 4, 5; throws if a range is invalid
};

// Durations, in seconds.
struct TimeFormatting {
    // 01天01时01分01秒. Parts that are not shown are dropped: 3660 seconds without hours are 01分00秒.
    static std::string formatterTime1(double seconds, bool showHours = false, bool showMinutes = true, bool showSeconds = true,
                                      bool showDays = false);
    static std::string formatterTime2(double seconds, bool showHours = false); // 01小时02分05秒
    static std::string formatterTime3(double seconds, bool showHours = false); // 01:02:05
};

}
