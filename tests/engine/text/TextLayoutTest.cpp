/*
 * Lays out plain and marked-up texts and checks the lines, pieces, glyphs and sizes that come out,
 * then looks at single glyphs of the fonts. The layout does its work in its constructor, so most
 * tests build one and read its fields. Expected numbers follow from two proportions: a Chinese
 * character is as wide as the style's size, and a line is 1.25 times as high. The last test feeds
 * in stored files and asks for no more than a line.
 */
#include "engine/text/TextLayout.h"

#include "engine/base/Utf8.h"
#include "support/processorTime.h"

#include <fontconfig/fontconfig.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <numeric>

using namespace engine;

// Cuts the text by the range of each line. A newline belongs to no range, while blanks at the end
// of a line do, which is why the expected lines below keep them.
static std::vector<std::string> lines(const RichText& text, float wrapWidth)
{
    std::vector<std::string> all;
    for (const TextLayout::Line& l : TextLayout(text, wrapWidth).lines) all.push_back(toUtf8(text.text.substr(l.from, l.to - l.from)));
    return all;
}

TEST(TextLayout, LinesBreakWhereTheyMay)
{
    struct Case {
        const char* text;
        float width; // at 10 points a Chinese character
        std::vector<std::string> lines;
    };
    // A line takes what fits unless the break is forbidden. At width 40 four characters fit, but
    // then the comma would begin the second line, so 岚 goes down with it. An opening bracket may
    // not end a line either. Width 1 still puts one character on each line, width 0 means no
    // wrapping, and an empty text has one empty line.
    const Case cases[]{
        {"剑客青岚暗夜公爵", 40, {"剑客青岚", "暗夜公爵"}},
        {"剑客青岚，暗夜公爵", 40, {"剑客青", "岚，暗夜", "公爵"}}, // no comma begins a line
        {"剑客（青岚）", 30, {"剑客", "（青", "岚）"}},
        {"get 100 coins", 40, {"get 100 ", "coins"}},
        {"剑客abc青岚", 30, {"剑客", "abc青", "岚"}},
        {"aaaaaaaaaaaa", 50, {"aaaaaaaa", "aaaa"}}, // one word wider than the line
        {"剑客  青岚", 20, {"剑客  ", "青岚"}},     // blanks hang over the edge
        {"剑客\u3000青岚", 20, {"剑客\u3000", "青岚"}},
        {"剑\n\n客", 100, {"剑", "", "客"}},
        {"剑客", 1, {"剑", "客"}},
        {"剑客", 0, {"剑客"}},
        {"", 10, {""}},
    };
    for (const Case& c : cases) EXPECT_EQ(lines(RichText::plain(c.text, {.size = 10}), c.width), c.lines) << c.text;
}

TEST(TextLayout, LongTextsTakeTimeInProportion)
{
    // If each of the 100,000 ends searched all of the 100,000 open spans, that would be
    // 10,000,000,000 steps, far beyond the limit. Processor time is measured, so that a busy
    // machine does not fail the test.
    const std::pair<const char*, const char*> cases[]{{"", "\u0301"}, {"<span>", "</p>"}}; // accents; ends of paragraphs that never began
    for (const auto& [first, second] : cases) {
        std::string html;
        for (const std::string_view part : {first, second})
            for (int i = 0; i < 100'000; ++i) html += part;
        EXPECT_LT(processorTime([&] { TextLayout(RichText::html(html, {}, {}), 300); }), 3) << second;
    }
}

TEST(TextLayout, StylesTakeRoom)
{
    // Spacing is added behind each character, 24 + 2 = 26, but leading only between lines, 15 + 4
    // + 15 = 34. A tab goes on to the next stop even from a stop: at size 12 the stops are 24
    // apart, so after two characters it leads from 24 to 48, and the last character ends at 60.
    const auto size = [](const char* text, const TextStyle& style) { return TextLayout(RichText::plain(text, style)).size; };
    EXPECT_EQ(size("剑客", {.size = 12}), (Point{24, 15}));
    EXPECT_EQ(size("剑客", {.size = 12, .letterSpacing = 1}), (Point{26, 15}));
    EXPECT_EQ(size("剑客\n青", {.size = 12, .leading = 4}), (Point{24, 34}));
    EXPECT_EQ(size("剑客", {.size = 12, .marginLeft = 10, .marginRight = 4}), (Point{38, 15}));
    EXPECT_EQ(size("", {.size = 20}), (Point{0, 25}));
    EXPECT_EQ(size("剑\t客", {.size = 12}), (Point{36, 15})); // the tab leads to a stop two characters from the start
    EXPECT_EQ(size("剑客\t青", {.size = 12}), (Point{60, 15}));
    EXPECT_GT(size("Lv.71", {.size = 12, .bold = true}).x, size("Lv.71", {.size = 12}).x);
    for (const char* text : {"剑客  青岚", "剑客  "}) // blanks at the end of a line take none, or it would not stand in the middle
        EXPECT_EQ(TextLayout(RichText::plain(text, {.size = 10}), 20).size.x, 20) << text;
}

TEST(TextLayout, EachLookIsAPieceOfItsOwn)
{
    StyleSheet sheet;
    const TextStyle usual{.size = 12, .colour = 0xff0000};
    // Each of these differs from the usual style in one property: size, colour or underline. One
    // that did not start a new piece would leave fewer than three.
    for (const TextStyle& other :
         {TextStyle{.size = 13, .colour = 0xff0000}, {.size = 12}, {.size = 12, .colour = 0xff0000, .underline = true}}) {
        sheet.set("other", other);
        const TextLayout layout(RichText::html("剑<span class=other>客</span>青", usual, sheet));
        ASSERT_EQ(layout.pieces.size(), 3u);
        const TextLayout::Piece& piece = layout.pieces[1];
        EXPECT_EQ((TextStyle{.size = piece.size, .colour = piece.colour, .underline = piece.underline}), other);
    }
}

TEST(TextLayout, LineIsAsHighAsItsLargest)
{
    StyleSheet sheet;
    sheet.set("big", {.size = 20});
    const TextLayout layout(RichText::html("小<span class=big>大</span>小<br>小", {.size = 12}, sheet));
    EXPECT_EQ(layout.lines[0].height, 25);
    EXPECT_EQ(layout.lines[0].baseline, 20);
    EXPECT_EQ(layout.lines[1].height, 15);
    // A paragraph without text still makes a line, as high as its own style asks.
    const TextLayout gap(RichText::html("<p class=big></p>小", {.size = 12}, sheet));
    EXPECT_EQ(gap.lines[0].height, 25);
    EXPECT_EQ(gap.lines[1].height, 15);
}

TEST(TextLayout, AlignsWithinMargins)
{
    const auto left = [](Align align) {
        const TextLayout layout(RichText::plain("剑客", {.size = 10, .align = align, .marginLeft = 10, .marginRight = 20}));
        // Of 100, the margins leave 70 and the text takes 20, so 50 are free. Centred, half of
        // that goes before the text: 10 + 25 = 35. To the right, all of it does: 10 + 50 = 60.
        return layout.lines.front().left(100);
    };
    EXPECT_EQ(left(Align::LEFT), 10);
    EXPECT_EQ(left(Align::CENTRE), 35);
    EXPECT_EQ(left(Align::RIGHT), 60);
}

TEST(TextLayout, OtherFontsFillTheGaps)
{
    for (const char* text : {"剑🛡️客", "剑\n🛡️客"}) {
        const TextLayout layout(RichText::plain(text, {.size = 10}));
        ASSERT_EQ(layout.pieces.size(), 3u);
        EXPECT_EQ(layout.pieces[0].font, layout.pieces[2].font);
        EXPECT_NE(layout.pieces[0].font, layout.pieces[1].font);
        EXPECT_EQ(layout.pieces[0].end, 1u);
        // Index 0 is the glyph that a font shows for a character it lacks. The shield is followed
        // by an invisible selector, which must not leave such a glyph either.
        for (const TextLayout::Glyph& g : layout.glyphs) EXPECT_NE(g.index, 0u);
    }
}

TEST(TextLayout, CaretFindsItsPlace)
{
    const TextLayout layout(RichText::plain("剑客青", {.size = 10}));
    const TextLayout::Line& line = layout.lines.front();
    for (const size_t character : {0u, 1u, 2u, 3u}) {
        EXPECT_EQ(layout.caret(line, character), float(character) * 10);
        // A character is 10 wide, so 4 to either side is still nearest to the same border. Before
        // the first and behind the last, the result stays within 0 and 3.
        for (const float aside : {-4.f, 4.f}) EXPECT_EQ(layout.characterAt(line, float(character) * 10 + aside), character) << aside;
    }
    EXPECT_EQ(layout.characterAt(line, -50), 0u);
    // A ligature for "ffi" would make four glyphs, with no place for the caret inside it.
    EXPECT_EQ(TextLayout(RichText::plain("office", {})).glyphs.size(), 6u); // each letter has its own
}

namespace
{

struct FontTest : testing::Test {
    // Shapes a single character and gives the index of its first glyph; throws if shaping gave
    // none.
    static uint32_t glyph(const Font& font, char32_t character)
    {
        std::vector<Font::Glyph> glyphs;
        font.shape({&character, 1}, 0, 1, glyphs);
        return glyphs.at(0).index;
    }
};

}

// Small light letters on dark panels would look thin and grey.
TEST_F(FontTest, SmallLettersHaveThickerStrokes)
{
    const Font& font = Font::serif(false);
    // Divides the sum of the pixels by the square of the size, which makes sizes comparable. With
    // strokes in proportion both values would be about equal; the small size has to have a fifth
    // more.
    const auto ink = [&](float size) {
        const Font::Raster raster = font.draw(glyph(font, U'青'), size, size, 0);
        return std::accumulate(raster.pixels.begin(), raster.pixels.end(), 0.) / (size * size);
    };
    EXPECT_GT(ink(12), ink(150) * 1.2) << ink(12) << ' ' << ink(150);
}

// One file has the shapes of several countries.
TEST_F(FontTest, CharactersHaveTheirChineseShapes)
{
    const std::unique_ptr<FcPattern, void (*)(FcPattern*)> wanted(FcNameParse(reinterpret_cast<const FcChar8*>("Noto Serif CJK SC")),
                                                                  FcPatternDestroy);
    // Fontconfig expects both substitutions on a pattern before it is matched.
    FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());
    FcResult result;
    const std::unique_ptr<FcPattern, void (*)(FcPattern*)> found(FcFontMatch(nullptr, wanted.get(), &result), FcPatternDestroy);
    FcChar8* file = nullptr;
    int index = 0;
    // The string belongs to the found pattern, which therefore has to live until the font is made.
    // The index tells which face of the file is meant.
    ASSERT_EQ(FcPatternGetString(found.get(), FC_FILE, 0, &file), FcResultMatch);
    FcPatternGetInteger(found.get(), FC_INDEX, 0, &index);
    const Font chinese(reinterpret_cast<const char*>(file), index);
    for (const char32_t character : U"直骨角") EXPECT_EQ(glyph(Font::serif(false), character), glyph(chinese, character));
}

// Texts on which the program once crashed. The first byte of each file is the width to wrap at.
TEST(TextLayout, OddTextsDoNoHarm)
{
    for (const auto& file : std::filesystem::directory_iterator(TEST_DATA "/html")) {
        std::ifstream in(file.path(), std::ios::binary);
        const std::string all(std::istreambuf_iterator<char>(in), {});
        ASSERT_FALSE(all.empty());
        // The cast keeps the width between 0 and 255; where char is signed, a byte of 200 would
        // become -56.
        const TextLayout layout(RichText::html(std::string_view(all).substr(1), {}, {}), uint8_t(all[0]));
        EXPECT_FALSE(layout.lines.empty());
    }
}
