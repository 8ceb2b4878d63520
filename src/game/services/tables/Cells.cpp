/*
 * Reads the number at the start of a text and ignores what follows, so "12abc" gives 12 as an
 * integer and as a real. Both functions skip blanks and take one sign by hand before the digits.
 */
#include "game/services/tables/Cells.h"

#include <charconv>
#include <limits>

namespace game::tables
{

static std::string_view withoutBlanks(std::string_view text)
{
    // For a text of blanks only the search gives npos, which substr() would answer with an
    // exception; the cap makes the result empty instead.
    return text.substr(std::min(text.size(), text.find_first_not_of(" \t\n\v\f\r")));
}

static int digit(char c)
{
    if (c >= '0' && c <= '9') return c - '0';
    // Setting bit 32 makes an ASCII capital small, so 'F' gives 15. The 99 below exceeds both
    // bases and ends the number.
    if ((c | 32) >= 'a' && (c | 32) <= 'f') return (c | 32) - 'a' + 10;
    return 99;
}

int leadingInteger(std::string_view text)
{
    text = withoutBlanks(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    // A bare "0x" is too short to count as hex and reads as the decimal 0.
    const bool hex = text.size() > 2 && text[0] == '0' && (text[1] | 32) == 'x';
    if (hex) text.remove_prefix(2);
    // Unsigned, so that overflow wraps instead of being undefined: "4294967295" gives -1.
    uint32_t number = 0;
    for (const char c : text) {
        const int d = digit(c);
        if (d >= (hex ? 16 : 10)) break;
        number = number * (hex ? 16 : 10) + uint32_t(d);
    }
    return int(negative ? 0 - number : number);
}

double leadingNumber(std::string_view text)
{
    constexpr double NONE = std::numeric_limits<double>::quiet_NaN();
    text = withoutBlanks(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    if (text.empty() || (text[0] != '.' && digit(text[0]) > 9)) return NONE; // from_chars also takes "inf"
    double number = NONE;
    // For a lone "." from_chars fails and leaves the number untouched, so NaN comes back.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc::result_out_of_range) number = std::strtod(std::string(text.data(), end).c_str(), nullptr); // infinite, or 0
    return negative ? -number : number;
}

}
