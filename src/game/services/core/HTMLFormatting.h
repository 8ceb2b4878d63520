#pragma once
#include <string>

namespace game
{

// Small pieces of HTML. `style` is a class of the style sheet (StyleSheetMgr). Markup in `text` takes effect, so what other players wrote
// must go through escape() first.
struct HTMLFormatting {
    static std::string spanNode(const std::string& text, const std::string& style)
    {
        return "<span class='" + style + "'>" + text + "</span>";
    }
    static std::string pNode(const std::string& text, const std::string& style) { return "<p class='" + style + "'>" + text + "</p>"; }
    static std::string escape(const std::string& text); // markup shows as it is written, in one line

    static std::string time(); // "[09:05:07] "
};

}
