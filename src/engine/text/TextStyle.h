#pragma once
#include "engine/display/Painter.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace engine
{

// How a run of text looks. Sizes and spaces are in stage points.
struct TextStyle {
    float size = 12;
    Colour colour = 0xffffff;
    bool bold = false, underline = false;
    float leading = 0;       // added between lines
    float letterSpacing = 0; // added behind each letter
    Align align = Align::LEFT;
    float marginLeft = 0, marginRight = 0;
    bool operator==(const TextStyle&) const = default;
};

// The style classes that HTML texts name, found without regard to letter case.
class StyleSheet
{
public:
    // Makes the style of a class that was not set, from the class's name in lower case. If it returns none, the class is unknown.
    using Rule = std::optional<TextStyle> (*)(std::string_view name);
    explicit StyleSheet(Rule rule) : _rule(rule) {}
    StyleSheet() = default;

    void set(std::string_view name, const TextStyle& style);
    const TextStyle* find(std::string_view name) const; // null for an unknown name

private:
    mutable std::unordered_map<std::string, TextStyle> _styles;
    Rule _rule = nullptr;
};

}
