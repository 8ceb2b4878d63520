#pragma once
#include <concepts>
#include <string>
#include <string_view>

namespace game::tables
{

// A text cell. Its characters belong to the table, which stays until the program ends. isNone() is true if the row has no such cell; a cell
// with an empty text is not none.
struct Text : std::string_view {
    constexpr Text() = default;
    constexpr Text(std::string_view text) : std::string_view(text) {}
    constexpr Text(const char* text) : std::string_view(text) {}
    operator std::string() const { return std::string(begin(), end()); }
    bool isNone() const { return !data(); }
};
inline std::string operator+(std::string before, const Text& text)
{
    return before.append(text);
}
template<std::convertible_to<std::string_view> T>
std::string operator+(const Text& text, const T& after)
{
    return std::string(text).append(std::string_view(after));
}

// Columns that differ by the number at the end of their name: Ints<1, 20> itemId holds itemId1 to itemId20, each under its
// own number. Any other number reads as 0 or no text.
template<class T, int FIRST, int LAST>
struct Numbered {
    static constexpr int first = FIRST, last = LAST;
    T cells[LAST - FIRST + 1];
    constexpr T operator[](int number) const { return number >= FIRST && number <= LAST ? cells[number - FIRST] : T(); }
};
template<int FIRST, int LAST>
using Ints = Numbered<int, FIRST, LAST>;
template<int FIRST, int LAST>
using Reals = Numbered<double, FIRST, LAST>;
template<int FIRST, int LAST>
using Texts = Numbered<Text, FIRST, LAST>;

// The number that a text begins with, after blanks; what follows it is not read.
int leadingInteger(std::string_view text);   // decimal or 0x; wraps at 32 bits; 0 if there is none
double leadingNumber(std::string_view text); // NaN if there is none

}
