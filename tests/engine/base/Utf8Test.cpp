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
    const std::pair<std::string, std::u32string> cases[]{
        {"a\xe4\xb8", U"a\ufffd"},       // cut off
        {"\xe4\xb8z", U"\ufffdz"},       // the next character is kept
        {"\x80\xff", U"\ufffd\ufffd"},   // no leads
        {"\xc0\xaf", U"\ufffd\ufffd"},   // '/' in a longer form
        {"\xe0\x80\xaf", U"\ufffd"},     // and a still longer one
        {"\xed\xa0\x80", U"\ufffd"},     // half a pair
        {"\xf4\x90\x80\x80", U"\ufffd"}, // beyond the last character
    };
    for (const auto& [utf8, characters] : cases) EXPECT_EQ(toCharacters(utf8), characters);
    EXPECT_EQ(toUtf8(std::u32string{0x110000, 0xd800}), "\ufffd\ufffd");
}
