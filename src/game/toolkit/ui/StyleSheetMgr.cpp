/*
 * Turns a style class name into a TextStyle by parsing it, so no table of classes is needed.
 * styleNamed() cuts the name at underscores, reads size and colour by position and hands further
 * parts to apply(). One part that cannot be read rejects the whole name. style() gives
 * styleNamed() to the sheet as its lookup.
 */
#include "game/toolkit/ui/StyleSheetMgr.h"

#include <charconv>

namespace game::ui
{

using engine::Align;
using engine::TextStyle;

// Reads a number; false if the text holds anything else.
template<class T>
static bool read(std::string_view digits, T& number, int base = 10)
{
    const char* end = digits.data() + digits.size();
    const auto [stopped, error] = std::from_chars(digits.data(), end, number, base);
    // Stopping early counts as failure: from_chars alone would accept "12px" as 12.
    return error == std::errc() && stopped == end;
}

static bool apply(std::string_view part, TextStyle& style)
{
    int number = 0;
    const auto counted = [&](std::string_view what) {
        // The range is part of the match, so "ld201" fits no branch and apply() returns false.
        return part.starts_with(what) && read(part.substr(what.size()), number) && number >= 0 && number <= 200;
    };
    if (part == "fwb" || part == "fwd")
        style.bold = true;
    else if (part == "tdu")
        style.underline = true;
    else if (part == "tac")
        style.align = Align::CENTRE;
    else if (part == "tar")
        style.align = Align::RIGHT;
    else if (part == "tal")
        style.align = Align::LEFT;
    else if (counted("ld"))
        style.leading = float(number);
    else if (counted("ls"))
        style.letterSpacing = float(number);
    else if (counted("ml"))
        style.marginLeft = float(number);
    else if (counted("mr"))
        style.marginRight = float(number);
    else
        return false;
    return true;
}

// Reads a class name like "f14_#ffcc33_ld4", in lower case.
static std::optional<TextStyle> styleNamed(std::string_view name)
{
    TextStyle style;
    int size = 0;
    for (int i = 0; !name.empty(); ++i) {
        const size_t end = std::min(name.find('_'), name.size());
        const std::string_view part = name.substr(0, end);
        // The last part has no underscore after it, so the cut is limited to what is left.
        name.remove_prefix(std::min(end + 1, name.size()));
        if (i == 0) {
            if (!part.starts_with('f') || !read(part.substr(1), size) || size < 1 || size > 200) return {};
            style.size = float(size);
        } else if (i == 1) {
            if (part.size() != 7 || part[0] != '#' || !read(part.substr(1), style.colour, 16)) return {};
        } else if (!apply(part, style)) {
            return {};
        }
    }
    // Size stays 0 only for an empty name, which has no style; "f14" alone passes and keeps the
    // default colour.
    return size ? std::optional(style) : std::nullopt;
}

const engine::StyleSheet& StyleSheetMgr::style()
{
    static const engine::StyleSheet sheet(styleNamed);
    return sheet;
}

}
