/*
 * Checks the conversion between UTF-8 and single characters, and the two filters that prepare text
 * for display. Broken input never fails but turns into the replacement character U+FFFD. One
 * filter drops characters that draw nothing, the other turns runs of blanks and line breaks into
 * one blank.
 */
#include "engine/base/Utf8.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Utf8, GoesBothWays)
{
    const std::string text = "a\u00e9中🧝";
    EXPECT_EQ(toCharacters(text), U"a\u00e9中🧝");
    EXPECT_EQ(toUtf8(toCharacters(text)), text);
}

TEST(Utf8, WhatIsBrokenReadsAsReplacement)
{
    // A byte that can begin a character takes the continuation bytes behind it into one
    // replacement, so e0 80 af gives one mark. In c0 af neither byte can begin one, which gives
    // two.
    const std::pair<std::string, std::u32string> cases[]{
        {"a\xe4\xb8", U"a\ufffd"},       // cut off
        {"\xe4\xb8z", U"\ufffdz"},       // the next character is kept
        {"\x80\xff", U"\ufffd\ufffd"},   // neither byte can begin a character
        {"\xc0\xaf", U"\ufffd\ufffd"},   // '/' in two bytes instead of one
        {"\xe0\x80\xaf", U"\ufffd"},     // '/' in three bytes
        {"\xed\xa0\x80", U"\ufffd"},     // half a surrogate pair
        {"\xf4\x90\x80\x80", U"\ufffd"}, // beyond the last character
    };
    for (const auto& [utf8, characters] : cases) EXPECT_EQ(toCharacters(utf8), characters);
    EXPECT_EQ(toUtf8(std::u32string{0x110000, 0xd800}), "\ufffd\ufffd");
}

TEST(Utf8, WhatDrawsNothingIsLeftOut)
{
    const std::pair<const char*, const char*> cases[]{
        {"系\u200b统\ufeff", "系统"}, {"\u202e系\u200d统\ufe0f", "系统"}, {"\u200b\u2060", ""},
        {"a  b\n", "a  b\n"},         {"一‐二…三‰", "一‐二…三‰"},
    };
    for (const auto& [text, visible] : cases) EXPECT_EQ(toVisible(text), visible) << text;
    for (const char32_t c : {0xad,   0x34f,  0x61c,  0x17b4, 0x17b5, 0x180b, 0x180e, 0x180f, 0x200b, 0x200e,  0x200f,  0x202a,  0x202e,
                             0x2060, 0x2061, 0x2066, 0x206f, 0xfe00, 0xfe0f, 0xfeff, 0xfff0, 0xfff8, 0x1d173, 0x1d17a, 0xe0001, 0xe0fff})
        EXPECT_EQ(toVisible("系" + toUtf8({&c, 1}) + "统"), "系统") << uint32_t(c);
    // Joiners and variation selectors are kept inside emoji, although the same ones are dropped
    // between the Chinese characters above.
    for (const char* emoji :
         {"👍🏽", "👨‍👩‍👧", "❤️", "❤️‍🔥", "1️⃣", "🇨🇳", "🏴󠁧󠁢󠁥󠁮󠁧󠁿", "☺︎",
          "🏴‍☠️", "⬅️", "©️", "®️", "‼️", "⁉️", "™️", "⤵️", "〰️", "㊙️"})
        EXPECT_EQ(toVisible(emoji), emoji) << emoji;
}

TEST(Utf8, BlanksAndLineBreaksBecomeOneBlank)
{
    // Invisible characters within a run do not split it, and a run at the end still leaves one
    // blank.
    EXPECT_EQ(toOneLine("晚安\u3000\u200b\u3000\r\n\u2028系统: \t好\u2800\u3164"), "晚安 系统: 好 ");
    EXPECT_EQ(toOneLine("一 二"), "一 二");
    for (const char32_t c : {0x7f, 0x85, 0xa0, 0x115f, 0x1160, 0x1680, 0x2000, 0x2003, 0x200a, 0x2028, 0x2029, 0x202f, 0x205f, 0xffa0})
        EXPECT_EQ(toOneLine("一" + toUtf8({&c, 1}) + "二"), "一 二") << uint32_t(c);
}
