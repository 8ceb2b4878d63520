#pragma once
#include <string>
#include <string_view>

namespace engine
{

// Conversions between UTF-8 and single characters. They always succeed: what is invalid becomes U+FFFD.
std::u32string toCharacters(std::string_view utf8);
std::string toUtf8(std::u32string_view characters);
void appendUtf8(std::string& to, char32_t character);

// Removes characters that draw nothing, as they could disguise a word. Emoji keep the joiners and selectors that they need.
std::string toVisible(std::string_view utf8);
// Like toVisible(), but each run of white space becomes one space, so that a player's text can't pass for several lines.
std::string toOneLine(std::string_view utf8);

}
