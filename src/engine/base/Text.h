#pragma once
#include <concepts>
#include <string>
#include <string_view>

namespace engine
{

inline void appendText(std::string& to, std::string_view text)
{
    to += text;
}
inline void appendText(std::string& to, char c)
{
    to += c;
}
inline void appendText(std::string& to, std::same_as<bool> auto b)
{
    to += b ? "true" : "false";
}
void appendText(std::string& to, double number); // without needless decimals; reads back as the same number
template<class T>
requires(std::integral<T> && !std::same_as<T, bool> && !std::same_as<T, char>) void appendText(std::string& to, T number)
{
    to += std::to_string(number);
}

// One text from several values: text("row ", 7, " of ", name).
template<class... Parts>
std::string text(const Parts&... parts)
{
    std::string all;
    (appendText(all, parts), ...);
    return all;
}

}
