#pragma once
#include "engine/text/Font.h"
#include "engine/text/RichText.h"

namespace engine
{

// A text broken into lines, with every glyph in its place. Lengths are in points.
struct TextLayout {
    // Successive glyphs with the same font, size, colour and underline.
    struct Piece {
        size_t end; // glyph index; a piece begins where the one before ends
        const Font* font;
        float size;
        Colour colour;
        bool underline;
    };
    struct Glyph {
        uint32_t index;     // within the font
        uint32_t character; // index of the first character that it stands for
        float x, advance;   // of the pen, from the start of its line
        float right, up;    // where it is drawn, from the pen
    };
    struct Line {
        size_t begin, end; // glyphs
        size_t from, to;   // characters
        float width;
        float top, baseline, height;
        float leading; // below it
        Align align;
        float marginLeft, marginRight;

        float left(float room) const; // where it starts in a field of this width
    };
    std::vector<Piece> pieces;
    std::vector<Glyph> glyphs;
    std::vector<Line> lines; // at least one
    Point size;

    TextLayout() = default;
    explicit TextLayout(const RichText& text, float wrapWidth = 0);

    float caret(const Line& line, size_t character) const; // the left edge of a character, from the start of the line
    size_t characterAt(const Line& line, float x) const;   // the index at which the caret is nearest to x

private:
    void shape(std::u32string_view text, size_t from, size_t to, const TextStyle& style);
    void shape(std::u32string_view text, size_t from, size_t to, const TextStyle& style, const Font& font);
    void breakLines(std::u32string_view text, const RichText::Paragraph& paragraph, size_t firstGlyph, float wrapWidth);
    void endLine(const RichText::Paragraph& paragraph, size_t endGlyph, size_t endCharacter, float width);
};

}
