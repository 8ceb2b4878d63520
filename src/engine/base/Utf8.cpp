#include "engine/base/Utf8.h"

#include <cstdint>

namespace engine
{

static constexpr char32_t REPLACEMENT = 0xfffd;

static bool isCharacter(char32_t c)
{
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
        const size_t more = lead >= 0xf0 && lead < 0xf5 ? 3 : lead >= 0xe0 && lead < 0xf0 ? 2 : lead >= 0xc2 && lead < 0xe0 ? 1 : 0;
        static constexpr char32_t SMALLEST[]{0x110000, 0x80, 0x800, 0x10000}; // longer forms than needed are refused
        char32_t c = more ? lead & (0x3fu >> more) : 0x110000;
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

}
