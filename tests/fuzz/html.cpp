/*
 * Reads arbitrary bytes as HTML with two styles, lays the text out and traps when the lines do not
 * cover the glyphs in order.
 */
#include "engine/text/TextLayout.h"

#include "TimeLimit.h"

// The first byte is the width to wrap at, the rest is the text.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    using namespace engine;
    static const StyleSheet sheet = [] {
        StyleSheet s;
        s.set("a", {.size = 14, .underline = true, .align = Align::CENTRE, .marginLeft = 10});
        s.set("b", {.size = 20, .bold = true, .leading = 4, .letterSpacing = 1, .align = Align::RIGHT});
        return s;
    }();
    // Without a first byte there is no width, and size - 1 would wrap round.
    if (!size) return 0;
    const TimeLimit limit(size);
    const RichText text = RichText::html({reinterpret_cast<const char*>(data + 1), size - 1}, {}, sheet);
    const TextLayout layout(text, data[0]);
    if (layout.lines.size() < text.paragraphs.size() || layout.lines.back().end != layout.glyphs.size()) __builtin_trap();
    // Each line must begin where the one before it ends, so that no glyph is lost or laid out
    // twice.
    for (size_t i = 1; i < layout.lines.size(); ++i)
        if (layout.lines[i].begin != layout.lines[i - 1].end || layout.lines[i].from < layout.lines[i - 1].to) __builtin_trap();
    return 0;
}
