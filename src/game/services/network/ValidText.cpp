/*
 * Replaces what is not valid UTF-8 in two passes: a scan for the first fault, then a copy that
 * mends from there on. validJson() does this first and then looks through the result for lone
 * surrogate escapes.
 */
#include "game/services/network/ValidText.h"

#include <charconv>

namespace game::network
{

std::string_view validText(std::string_view text, std::string& mended)
{
    const auto length = [&](size_t at) -> size_t { // of the character there; 0 if it is invalid
        // Past the end this yields 0, which is no continuation byte, so a character cut off there
        // counts as invalid.
        const auto b = [&](size_t i) { return at + i < text.size() ? uint8_t(text[at + i]) : 0; };
        const auto tail = [&](size_t i) { return (b(i) & 0xc0) == 0x80; };
        const uint8_t first = b(0);
        if (first < 0x80) return 1;
        const bool longerThanNeeded = (first == 0xe0 && b(1) < 0xa0) || (first == 0xf0 && b(1) < 0x90);
        const bool halfOfPair = first == 0xed && b(1) >= 0xa0, beyondLast = first == 0xf4 && b(1) >= 0x90;
        if (longerThanNeeded || halfOfPair || beyondLast) return 0;
        if (first >= 0xc2 && first < 0xe0 && tail(1)) return 2;
        if (first >= 0xe0 && first < 0xf0 && tail(1) && tail(2)) return 3;
        if (first >= 0xf0 && first < 0xf5 && tail(1) && tail(2) && tail(3)) return 4;
        return 0;
    };
    size_t at = 0;
    while (at < text.size() && length(at)) at += length(at);
    // Without a fault nothing is copied, and the result lives only as long as the caller's text.
    if (at == text.size()) return text;
    mended.assign(text.substr(0, at));
    while (at < text.size()) {
        const size_t count = length(at);
        // Each invalid byte is replaced singly: a three-byte character that lacks its last byte
        // becomes two U+FFFD.
        mended += count ? text.substr(at, count) : std::string_view("\xef\xbf\xbd");
        at += std::max<size_t>(count, 1);
    }
    return mended;
}

std::string validJson(std::string_view json)
{
    std::string mended;
    std::string all(validText(json, mended));
    const auto half = [&](size_t at) { // which half of a surrogate pair the escape there is: 0xd800 the first, 0xdc00 the second
        unsigned unit = 0;
        if (at + 6 <= all.size() && all.compare(at, 2, "\\u") == 0) std::from_chars(all.data() + at + 2, all.data() + at + 6, unit, 16);
        return unit & 0xfc00;
    };
    // Stepping by 2 skips the escaped character, so in an escaped backslash followed by "ud800"
    // the second backslash starts no escape.
    for (size_t at = all.find('\\'); at != all.npos; at = all.find('\\', at + 2)) {
        if (half(at) == 0xd800 && half(at + 6) == 0xdc00)
            at += 6;
        else if (half(at) == 0xd800 || half(at) == 0xdc00)
            all.replace(at + 2, 4, "fffd");
    }
    return all;
}

}
