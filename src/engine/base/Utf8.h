#pragma once
#include <string>
#include <string_view>

namespace engine
{

// Texts as single characters. What is not UTF-8 reads as U+FFFD, so both ways always succeed.
std::u32string toCharacters(std::string_view utf8);
std::string toUtf8(std::u32string_view characters);
void appendUtf8(std::string& to, char32_t character);

}
