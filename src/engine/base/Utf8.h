#pragma once
#include <string>
#include <string_view>

namespace engine
{

// Texts as single characters. What is not UTF-8 reads as U+FFFD, so both ways always succeed.
std::u32string toCharacters(std::string_view utf8);
std::string toUtf8(std::u32string_view characters);
void appendUtf8(std::string& to, char32_t character);

// A text without the characters that draw nothing, which could hide a word. Emoji keep those that they are joined by.
std::string toVisible(std::string_view utf8);
// The same, and each run of blanks and line breaks is one blank: what a player writes can't pass for several lines.
std::string toOneLine(std::string_view utf8);

}
