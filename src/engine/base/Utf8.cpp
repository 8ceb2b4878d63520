/*
 * Decodes UTF-8 into code points, encodes them again, and filters text on the code points in
 * between. toVisible() decodes, drops invisible characters unless joinsEmoji() finds that an emoji
 * needs them, and encodes the rest; toOneLine() works on that result and folds the blanks. The
 * functions share no state, and bad input turns into a replacement character instead of an error.
 */
#include "engine/base/Utf8.h"

#include <algorithm>
#include <cstdint>
#include <span>

namespace engine
{

static constexpr char32_t REPLACEMENT = 0xfffd;

static bool isCharacter(char32_t c)
{
    // Unicode ends at 0x10ffff, and the surrogates 0xd800 to 0xdfff only have a meaning in UTF-16.
    return c < 0x110000 && (c < 0xd800 || c > 0xdfff);
}

std::u32string toCharacters(std::string_view utf8)
{
    std::u32string characters;
    characters.reserve(utf8.size());
    for (size_t i = 0; i < utf8.size();) {
        const uint8_t lead = uint8_t(utf8[i++]);
        if (lead < 0x80) {
            characters += char32_t(lead);
            continue;
        }
        // The number of bytes that must follow. It is 0 for stray continuation bytes, for 0xc0 and
        // 0xc1, which could only begin overlong forms, and from 0xf5 on, which would exceed
        // Unicode.
        const size_t more = lead >= 0xf0 && lead < 0xf5 ? 3 : lead >= 0xe0 && lead < 0xf0 ? 2 : lead >= 0xc2 && lead < 0xe0 ? 1 : 0;
        static constexpr char32_t SMALLEST[]{0x110000, 0x80, 0x800, 0x10000}; // index: `more`; anything smaller is an overlong form
        // Keeps the lead's payload bits: e2 82 ac has `more` 2 and starts as 2, then becomes 0x82
        // and 0x20ac. A bad lead starts as 0x110000, which isCharacter() refuses below.
        char32_t c = more ? lead & (0x3fu >> more) : 0x110000;
        // Reading stops before a byte that doesn't continue the sequence, and that byte is then
        // read as a lead: e2 82 41 gives U+FFFD and "A".
        size_t read = 0;
        while (read < more && i < utf8.size() && (uint8_t(utf8[i]) & 0xc0) == 0x80) c = c << 6 | (uint8_t(utf8[i++]) & 0x3f), ++read;
        characters += read == more && c >= SMALLEST[more] && isCharacter(c) ? c : REPLACEMENT;
    }
    return characters;
}

void appendUtf8(std::string& to, char32_t c)
{
    if (!isCharacter(c)) c = REPLACEMENT;
    if (c < 0x80) {
        to += char(c);
        return;
    }
    const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    static constexpr char32_t LEAD[]{0, 0xc0, 0xe0, 0xf0};
    // U+20AC has `more` 2: the lead is 0xe0 | 2, and the loop adds 0x82 and 0xac, the highest bits
    // first.
    to += char(LEAD[more] | c >> (6 * more));
    for (int i = more; i-- > 0;) to += char(0x80 | (c >> (6 * i) & 0x3f));
}

std::string toUtf8(std::u32string_view characters)
{
    std::string utf8;
    utf8.reserve(characters.size() * 3);
    for (const char32_t c : characters) appendUtf8(utf8, c);
    return utf8;
}

namespace
{

struct Range {
    char32_t first, last;
};

// Control characters, white space, and letters that draw only an empty space.
constexpr Range BLANKS[]{{0, ' '},         {0x7f, 0xa0},     {0x115f, 0x1160}, {0x1680, 0x1680}, {0x2000, 0x200a}, {0x2028, 0x2029},
                         {0x202f, 0x202f}, {0x205f, 0x205f}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164}, {0xffa0, 0xffa0}};
constexpr Range INVISIBLE[]{{0xad, 0xad},     {0x34f, 0x34f},     {0x61c, 0x61c},    {0x17b4, 0x17b5}, {0x180b, 0x180f},
                            {0x200b, 0x200f}, {0x202a, 0x202e},   {0x2060, 0x206f},  {0xfe00, 0xfe0f}, {0xfeff, 0xfeff},
                            {0xfff0, 0xfff8}, {0x1d173, 0x1d17a}, {0xe0000, 0xe0fff}};
constexpr Range EMOJI[]{{0xa9, 0xa9},     {0xae, 0xae},     {0x203c, 0x203c}, {0x2049, 0x2049},  {0x2122, 0x27bf},
                        {0x2900, 0x2bff}, {0x3030, 0x303d}, {0x3297, 0x3299}, {0x1f000, 0x1faff}};

bool isIn(std::span<const Range> ranges, char32_t c)
{
    return std::ranges::any_of(ranges, [c](const Range& range) { return c >= range.first && c <= range.last; });
}

// `before` is the last character kept and `next` the following one of the input, or 0 at the ends.
bool joinsEmoji(char32_t before, char32_t c, char32_t next)
{
    constexpr char32_t JOINER = 0x200d, AS_TEXT = 0xfe0e, AS_EMOJI = 0xfe0f, KEYCAP = 0x20e3, FLAG = 0x1f3f4;
    if (c == JOINER) return (isIn(EMOJI, before) || before == AS_EMOJI) && isIn(EMOJI, next);
    // In a keycap such as "1", 0xfe0f, 0x20e3 the digit isn't in EMOJI, so the selector is known
    // by what follows it.
    if (c == AS_TEXT || c == AS_EMOJI) return isIn(EMOJI, before) || next == KEYCAP;
    return c >= 0xe0020 && c <= 0xe007f && (before == FLAG || before >= 0xe0020); // tags that name the region of a flag
}

}

std::string toVisible(std::string_view utf8)
{
    const std::u32string all = toCharacters(utf8);
    std::u32string visible;
    for (size_t i = 0; i < all.size(); ++i)
        if (!isIn(INVISIBLE, all[i]) || joinsEmoji(visible.empty() ? 0 : visible.back(), all[i], i + 1 < all.size() ? all[i + 1] : 0))
            visible += all[i];
    return toUtf8(visible);
}

std::string toOneLine(std::string_view utf8)
{
    std::u32string line;
    // Invisible characters go first, so that two spaces with a zero-width one between them still
    // fold into one.
    for (const char32_t c : toCharacters(toVisible(utf8)))
        if (!isIn(BLANKS, c))
            line += c;
        else if (!line.ends_with(U' '))
            line += U' ';
    return toUtf8(line);
}

}
