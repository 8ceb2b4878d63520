#pragma once
#include <string>

namespace game
{

// Small pieces of HTML whose class names a rule of the style sheet.
struct HTMLFormatting {
    static std::string spanNode(const std::string& text, const std::string& style)
    {
        return "<span class='" + style + "'>" + text + "</span>";
    }
    static std::string pNode(const std::string& text, const std::string& style) { return "<p class='" + style + "'>" + text + "</p>"; }
};

}
