#include "engine/text/TextLayout.h"

#include <linebreak.h>

namespace engine
{

static constexpr float TAB = 2; // the distance of the tab stops, in font sizes: eight spaces

// A line is ascent + descent high. These values put Chinese characters in its middle.
static float ascent(float size)
{
    return std::round(size);
}
static float descent(float size)
{
    return std::ceil(size / 4);
}

static bool isSpace(char32_t c)
{
    return c == ' ' || c == '\t' || c == 0x3000;
}

float TextLayout::Line::left(float room) const
{
    const float free = room - marginLeft - marginRight - width;
    return marginLeft + (align == Align::LEFT ? 0 : align == Align::CENTRE ? free / 2 : free);
}

TextLayout::TextLayout(const RichText& text, float wrapWidth)
{
    glyphs.reserve(text.text.size());
    size_t run = 0;
    for (const RichText::Paragraph& p : text.paragraphs) {
        const size_t first = glyphs.size();
        for (size_t at = p.begin; at < p.end;) {
            while (text.runs[run].end <= at) ++run;
            const size_t end = std::min(text.runs[run].end, p.end);
            shape(text.text, at, end, text.runs[run].style);
            at = end;
        }
        breakLines(text.text, p, first, wrapWidth);
    }
    for (const Line& l : lines) size.x = std::max(size.x, l.marginLeft + l.width + l.marginRight);
    size.y = lines.back().top + lines.back().height;
}

// A long text is shaped in parts: for each accent, HarfBuzz searches backwards for the letter below it, past all the other accents.
static size_t endOfPart(std::u32string_view text, size_t from, size_t to)
{
    static constexpr size_t LONGEST = 1000; // characters
    if (to - from <= LONGEST) return to;
    const auto standsAlone = [](char32_t c) { return c == ' ' || (c >= 0x4e00 && c < 0xa000); }; // blanks and Chinese characters
    size_t end = from + LONGEST;
    while (end > from + LONGEST / 2 && !standsAlone(text[end])) --end;
    return end;
}

void TextLayout::shape(std::u32string_view text, size_t from, size_t to, const TextStyle& style, const Font& font)
{
    static std::vector<Font::Glyph> shaped;
    shaped.clear();
    for (size_t end; from < to; from = end) {
        end = endOfPart(text, from, to);
        font.shape(text, from, end, shaped);
    }
    if (pieces.empty() || pieces.back().font != &font || pieces.back().size != style.size || pieces.back().colour != style.colour ||
        pieces.back().underline != style.underline)
        pieces.push_back({0, &font, style.size, style.colour, style.underline});
    for (size_t i = 0; i < shaped.size(); ++i) {
        const Font::Glyph& g = shaped[i];
        const bool ends = i + 1 == shaped.size() || shaped[i + 1].character != g.character;
        glyphs.push_back(
            {g.index, g.character, 0, g.advance * style.size + (ends ? style.letterSpacing : 0), g.x * style.size, g.y * style.size});
    }
    pieces.back().end = glyphs.size();
}

// Shapes with the serif font, and the characters that it lacks with fallback fonts.
void TextLayout::shape(std::u32string_view text, size_t from, size_t to, const TextStyle& style)
{
    const Font& serif = Font::serif(style.bold);
    const size_t first = glyphs.size(), piecesBefore = pieces.size();
    const size_t lastEnd = pieces.empty() ? 0 : pieces.back().end;
    shape(text, from, to, style, serif);
    const auto lacks = [&](size_t i) { return !glyphs[i].index && text[glyphs[i].character] != '\t'; };
    size_t i = first;
    while (i < glyphs.size() && !lacks(i)) ++i;
    if (i == glyphs.size()) return;

    // Shape again, in parts of one font each. Glyphs with the same `character` belong together and need the same font.
    struct Part {
        size_t from;
        const Font* font;
    };
    std::vector<Part> parts;
    for (i = first; i < glyphs.size();) {
        const size_t at = glyphs[i].character;
        bool missing = false;
        for (; i < glyphs.size() && glyphs[i].character == at; ++i) missing |= lacks(i);
        const bool emoji = text[at] >= 0x1f000 || (at + 1 < to && text[at + 1] == 0xfe0f);
        const Font* font = missing ? &Font::fallback(text[at], emoji, style.bold) : &serif;
        if (parts.empty() || parts.back().font != font) parts.push_back({at, font});
    }
    // Takes the first attempt back, which may have lengthened the last piece.
    glyphs.resize(first);
    pieces.resize(piecesBefore);
    if (!pieces.empty()) pieces.back().end = lastEnd;
    for (size_t p = 0; p < parts.size(); ++p)
        shape(text, parts[p].from, p + 1 < parts.size() ? parts[p + 1].from : to, style, *parts[p].font);
}

// Whether a line may break behind each character.
static std::vector<char> breaksIn(std::u32string text)
{
    [[maybe_unused]] static const bool ready = (init_linebreak(), true);
    // libunibreak 1.1 ends the program at U+FFFF and at the letters that flags are made of; here they break like Chinese characters.
    for (char32_t& c : text)
        if ((c >= 0x1f1e6 && c <= 0x1f1ff) || c == 0xffff) c = U'中';
    std::vector<char> breaks(text.size());
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), "zh", breaks.data());
    return breaks;
}

void TextLayout::breakLines(std::u32string_view text, const RichText::Paragraph& p, size_t firstGlyph, float wrapWidth)
{
    const float room = wrapWidth > 0 ? std::max(1.f, wrapWidth - p.style.marginLeft - p.style.marginRight) : 1e9f;
    std::vector<char> breaks; // filled only if a line is too long
    const auto mayBreakBefore = [&](size_t character) {
        if (breaks.empty()) breaks = breaksIn(std::u32string(text.substr(p.begin, p.end - p.begin)));
        return breaks[character - p.begin - 1] == LINEBREAK_ALLOWBREAK;
    };
    const auto withinCharacter = [&](size_t glyph) { return glyphs[glyph].character == glyphs[glyph - 1].character; };

    size_t begin = firstGlyph;
    float x = 0;
    for (size_t i = firstGlyph; i < glyphs.size(); ++i) {
        Glyph& g = glyphs[i];
        const char32_t c = text[g.character];
        if (c == '\t') {
            const float stop = std::max(1.f, TAB * p.style.size);
            g.index = ~0u; // no font has this glyph, so nothing is drawn
            g.advance = (std::floor(x / stop + 0.01f) + 1) * stop - x;
        }
        if (x + g.advance > room + 0.01f && !isSpace(c) && i > begin) {
            size_t next = i;
            while (next > begin && (withinCharacter(next) || !mayBreakBefore(glyphs[next].character))) --next;
            if (next == begin) // one long word: breaks after the last character that fits
                for (next = i; next > begin && withinCharacter(next);) --next;
            if (next > begin) {
                float shown = 0; // where the last character that is no space ends
                for (size_t k = begin; k < next; ++k)
                    if (!isSpace(text[glyphs[k].character])) shown = glyphs[k].x + glyphs[k].advance;
                endLine(p, next, glyphs[next].character, shown);
                begin = next;
                i = next - 1;
                x = 0;
                continue;
            }
        }
        g.x = x;
        x += g.advance;
    }
    endLine(p, glyphs.size(), p.end, std::min(x, room));
}

void TextLayout::endLine(const RichText::Paragraph& p, size_t endGlyph, size_t endCharacter, float width)
{
    Line line;
    const Line* before = lines.empty() ? nullptr : &lines.back();
    line.begin = before ? before->end : 0;
    line.end = endGlyph;
    line.from = before ? std::max(before->to, p.begin) : p.begin;
    line.to = endCharacter;
    line.width = width;
    float size = line.begin == line.end ? p.style.size : 0;
    const auto endsBehind = [](size_t glyph, const Piece& piece) { return piece.end > glyph; };
    auto piece = std::upper_bound(pieces.begin(), pieces.end(), line.begin, endsBehind);
    for (size_t at = line.begin; at < line.end; at = piece++->end) size = std::max(size, piece->size);
    line.top = before ? before->top + before->height + before->leading : 0;
    line.height = ascent(size) + descent(size);
    line.baseline = line.top + ascent(size);
    line.leading = p.style.leading;
    line.align = p.style.align;
    line.marginLeft = p.style.marginLeft;
    line.marginRight = p.style.marginRight;
    lines.push_back(line);
}

float TextLayout::caret(const Line& line, size_t character) const
{
    for (size_t i = line.begin; i < line.end; ++i)
        if (glyphs[i].character >= character) return glyphs[i].x;
    return line.end > line.begin ? glyphs[line.end - 1].x + glyphs[line.end - 1].advance : 0;
}

size_t TextLayout::characterAt(const Line& line, float x) const
{
    for (size_t i = line.begin; i < line.end; ++i)
        if (x < glyphs[i].x + glyphs[i].advance / 2) return glyphs[i].character;
    return line.to;
}

}
