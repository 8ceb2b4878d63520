/*
 * Turns numbers and durations into display text, and expands number ranges. The number methods cut
 * through whole(), which also keeps huge values from overflowing. The three time formats share
 * Duration, which splits a count of seconds into units.
 */
#include "game/services/core/StringFormatting.h"

#include "engine/base/Record.h"
#include "engine/base/Text.h"

#include <charconv>
#include <cmath>

namespace game
{

// The whole part; 0 if it does not fit into 64 bits.
static int64_t whole(double value)
{
    // Converting a double outside the 64-bit range is undefined. NaN fails the comparison too and
    // gives 0.
    return std::abs(value) < 9e18 ? int64_t(value) : 0;
}

std::string StringFormatting::formatDigit(double value, int width)
{
    std::string digits = engine::text(value);
    // Only the characters before the point count towards the width: 7.5 becomes "07.5". A minus
    // sign counts as one of them.
    const size_t length = std::min(digits.find('.'), digits.size());
    if (length < size_t(std::max(0, width))) digits.insert(0, size_t(width) - length, '0');
    return digits;
}

std::string StringFormatting::formatNumber2a(double value, int mode)
{
    if (mode != 1 && mode != 2) return {};
    // 123456789 gives 1亿 and, from the remaining 23456789, 2345万. Smaller values in mode 2 take
    // the same path as mode 1.
    if (mode == 2 && value > 99999999) return engine::text(whole(value) / 100000000, "亿", whole(value) % 100000000 / 10000, "万");
    return value > 9999 ? engine::text(whole(value) / 10000, "万") : engine::text(value);
}

std::string StringFormatting::formatNumber(double value, int digits)
{
    // The sign is taken off first, so negative values are cut towards zero as well.
    if (value < 0) return "-" + formatNumber(-value, digits);
    int64_t units = whole(value);
    double rest = std::isfinite(value) ? value - double(units) + 0.000001 : 0; // 8.29 - 8 is a little less than 0.29
    // The small addition can carry into the whole part: 2.9999995 becomes 3 and a rest near 0.
    if (rest >= 1) {
        ++units;
        --rest;
    }
    std::string all = std::to_string(units);
    if (digits <= 0) return all;
    char plain[32]; // "0.29"
    const auto end = std::to_chars(plain, std::end(plain), rest, std::chars_format::fixed).ptr;
    // Drops the leading "0."; a rest of exactly 0 is written as "0" without a point, hence the
    // minimum. The resize then cuts or fills with zeros: 8.29 with one digit is "8.2", with three
    // "8.290".
    std::string decimals(plain + std::min<ptrdiff_t>(2, end - plain), end);
    decimals.resize(size_t(digits), '0');
    return all + "." + decimals;
}

std::string StringFormatting::formatPercentage(double value, int digits, bool times100)
{
    return formatNumber(times100 ? value * 100 : value, digits) + "%";
}

static std::vector<std::string> split(const std::string& text, char at)
{
    // Starting with one part means that empty text yields one empty string, and neighbouring
    // separators yield an empty part between them.
    std::vector<std::string> parts(1);
    for (const char c : text)
        if (c == at)
            parts.emplace_back();
        else
            parts.back().push_back(c);
    return parts;
}

std::vector<std::string> StringFormatting::stringSplit(const std::string& text)
{
    std::vector<std::string> all;
    for (const std::string& piece : split(text, ',')) {
        const std::vector<std::string> ends = split(piece, '-');
        if (ends.size() == 1) {
            all.push_back(piece);
            continue;
        }
        if (ends.size() != 2) throw std::invalid_argument("数据格式不对:" + piece);
        const int from = engine::Record(ends[0]).integer(), to = engine::Record(ends[1]).integer();
        if (to < from) throw std::invalid_argument("开始位置大于结束位置:" + piece);
        // The counter is wider than int, so the loop still ends when the range reaches the largest
        // int.
        for (int64_t i = from; i <= to; ++i) all.push_back(std::to_string(i));
    }
    return all;
}

namespace
{

struct Duration {
    int64_t seconds;
    explicit Duration(double s) : seconds(std::max<int64_t>(0, whole(s))) {}

    // The number of whole units, in two digits at least. With `larger`, only those left after the whole larger units.
    std::string in(int64_t unit, int64_t larger = 0) const
    {
        // For 3725 seconds, minutes are 3725 % 3600 / 60 = 2, written "02", and seconds are 3725 %
        // 60 = 5, written "05".
        const int64_t count = (larger ? seconds % larger : seconds) / unit;
        return (count < 10 ? "0" : "") + std::to_string(count);
    }
};
constexpr int64_t MINUTE = 60, HOUR = 3600, DAY = 86400;

}

std::string TimeFormatting::formatterTime1(double seconds, bool showHours, bool showMinutes, bool showSeconds, bool showDays)
{
    const Duration d(seconds);
    std::string all;
    if (showDays) all += d.in(DAY) + "天";
    if (showHours) all += d.in(HOUR, DAY) + "时";
    if (showMinutes) all += d.in(MINUTE, HOUR) + "分";
    if (showSeconds) all += d.in(1, MINUTE) + "秒";
    return all;
}

std::string TimeFormatting::formatterTime2(double seconds, bool showHours)
{
    const Duration d(seconds);
    // Hours are not reduced by whole days here: 90000 seconds show 25 hours.
    return (showHours ? d.in(HOUR) + "小时" : "") + d.in(MINUTE, HOUR) + "分" + d.in(1, MINUTE) + "秒";
}

std::string TimeFormatting::formatterTime3(double seconds, bool showHours)
{
    const Duration d(seconds);
    return (showHours ? d.in(HOUR) + ":" : "") + d.in(MINUTE, HOUR) + ":" + d.in(1, MINUTE);
}

}
