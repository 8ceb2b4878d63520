/*
 * Draws text fields on an offscreen stage and measures the pixels, as well as asking the fields
 * for their sizes. The fixture lays a black ground over the stage, so that drawn() finds the text
 * alone. Where a text is scaled or turned, two frames are taken: the first may stretch the glyphs
 * already there, and the second has them sharp. Names given to bitmap() tell these frames apart.
 */
#include "engine/text/TextField.h"

#include "engine/OffscreenStage.h"
#include "engine/base/Utf8.h"
#include "engine/display/Image.h"
#include "engine/looks.h"

using namespace engine;

class TextFieldTest : public OffscreenStage
{
protected:
    TextFieldTest()
    {
        stage.make<Quad>(1280, 720, 0x000000);
        // The names are only keys for the HTML below; what each class does is written out beside
        // it.
        sheet.set("f14_#1eff00", {.size = 14, .colour = 0x1eff00});
        sheet.set("f14_#c600ff_tdu", {.size = 14, .colour = 0xc600ff, .underline = true});
        sheet.set("f14_#ffffff_ld4", {.size = 14, .leading = 4});
        sheet.set("f16_#19e119_ld6_fwb_tac_ls1",
                  {.size = 16, .colour = 0x19e119, .bold = true, .leading = 6, .letterSpacing = 1, .align = Align::CENTRE});
        sheet.set("f12_#e5cc80_tar", {.size = 12, .colour = 0xe5cc80, .align = Align::RIGHT});
        sheet.set("f12_#ffffff_ml20_mr20", {.size = 12, .marginLeft = 20, .marginRight = 20});
    }
    // The stage owns the field. The pointer is for changing it later or taking it off again.
    TextField* add(float x, float y, const TextStyle& style, std::string text)
    {
        auto* f = stage.make<TextField>(style);
        f->setText(std::move(text));
        f->move(x, y);
        return f;
    }
    // Rounds the area outwards to whole pixels, then checks that joining the inner rectangle adds
    // nothing. An area of 80 x 25 at 100.4,100.6 becomes 81 x 26 at 100,100. Nothing drawn at all
    // is a failure too.
    static void expectWithin(const Rect& inner, const Rect& area)
    {
        const float left = std::floor(area.x), top = std::floor(area.y);
        const Rect outer{left, top, std::ceil(area.right()) - left, std::ceil(area.bottom()) - top}; // whole pixels
        EXPECT_FALSE(inner.empty());
        EXPECT_EQ(outer.join(inner), outer) << inner.x << ' ' << inner.y << ' ' << inner.width << ' ' << inner.height;
    }
    StyleSheet sheet;
};

TEST_F(TextFieldTest, IsAsLargeAsItsTextUntilTold)
{
    TextField* f = add(100, 100, {.size = 20}, "剑客青。");
    // Four characters of 20 make 80, and a line is 1.25 times as high as its size.
    EXPECT_EQ(f->area(), (Rect{0, 0, 80, 25}));
    const Rect plain = drawn(bitmap());
    expectWithin(plain, {100, 100, 80, 25});
    f->setStyle({.size = 20, .underline = true});
    const Rect underlined = drawn(bitmap());
    EXPECT_EQ(underlined.width, 80); // the line runs under the whole last character, too
    EXPECT_GT(underlined.bottom(), plain.bottom());
    f->setWrapWidth(40);
    // Two characters to a line, so two lines of 25.
    EXPECT_EQ(f->area(), (Rect{0, 0, 40, 50}));
    f->setSize(200, 0);
    // A height of 0 leaves it to the text. That still wraps at 40, not at the new width, and so
    // keeps its two lines.
    EXPECT_EQ(f->area(), (Rect{0, 0, 200, 50}));
    f->setStyle({.size = 10, .align = Align::RIGHT});
    f->setSize(200, 100);
    // Four characters of 10 fit into the wrap width again, on one line of 12.5, rounded up.
    EXPECT_EQ(f->textSize(), (Point{40, 13}));
    // Aligned to the right of a field 200 wide: 100 + 200 - 40 = 260. With a width of 300 it is
    // 360.
    expectWithin(drawn(bitmap("aligned")), {260, 100, 40, 13});
    f->setSize(300, 100);
    expectWithin(drawn(bitmap("wider")), {360, 100, 40, 13});
}

// However it is placed or scaled, the text keeps to its area.
TEST_F(TextFieldTest, StaysInItsPlace)
{
    TextField* f = add(100, 101, {.size = 20}, "剑客青岚");
    const Bitmap sharp = bitmap();
    // Rounds to 100,101, the place it had before, so the picture must be the same to the pixel.
    f->move(100.4f, 100.6f);
    expectWithin(drawn(bitmap()), {100, 100, 81, 26});
    EXPECT_TRUE(bitmap().pixels == sharp.pixels); // on whole pixels
    f->setScale(3);
    for (const char* frame : {"stretched", "sharp"}) expectWithin(drawn(bitmap(frame)), f->areaIn(stage));
    f->setRotation(0.5f);
    for (const char* frame : {"turning", "turned"}) expectWithin(drawn(bitmap(frame)), f->areaIn(stage));
}

TEST_F(TextFieldTest, LargeLettersHaveTheShapeOfSmallOnes)
{
    const auto shape = [&](float size) {
        TextField* f = add(0, 0, {.size = size}, "L剑");
        const Rect at = drawn(bitmap(text(size)));
        // Or the next text would be measured together with this one.
        f->removeFromParent();
        return at;
    };
    const Rect small = shape(120), large = shape(480);
    // One pixel of the small text is 4 of the large, so 8 allows for two small pixels of rounding.
    EXPECT_NEAR(large.x, small.x * 4, 8);
    EXPECT_NEAR(large.y, small.y * 4, 8);
    EXPECT_NEAR(large.right(), small.right() * 4, 8);
    EXPECT_NEAR(large.bottom(), small.bottom() * 4, 8);
}

// While it grows, its glyphs are stretched. Those beside them on the GPU must not show at their edges.
TEST_F(TextFieldTest, ShowsNothingOfOtherTexts)
{
    TextField* f = add(100, 100, {.size = 21.5}, "L");
    const auto growing = [&] {
        f->setScale(1);
        // Puts the glyphs for scale 1 on the GPU. The frame after the change of scale then
        // stretches just these.
        window.draw();
        f->setScale(8);
        return bitmap();
    };
    const Bitmap before = growing();
    // Drawn once at the same size, so its glyphs get onto the GPU too, and then taken away. Only
    // the texture may still differ from the first time.
    TextField* other = add(600, 100, {.size = 21.5}, "HLHLH");
    bitmap();
    other->removeFromParent();
    EXPECT_TRUE(growing().pixels == before.pixels);
}

TEST_F(TextFieldTest, FitsScreensOfAnyShape)
{
    add(100, 100, {.size = 40, .underline = true}, "剑客青岚\n青");
    const SmallerScreen screen(640, 540);
    const Rect place = drawn(bitmap());
    // The stage shrinks by 0.5 across and 0.75 down. Four characters of 40 on two lines measure
    // 160 x 100, which gives 80 x 75 at 50,75.
    expectWithin(place, {50, 75, 80, 75});
    EXPECT_EQ(place.width, 80);
    EXPECT_GT(place.height, 65);
}

TEST_F(TextFieldTest, EmojiHaveColoursOfTheirOwn)
{
    for (const char* text : {"❤️", "😀"}) {
        TextField* emoji = add(100, 100, {.size = 40, .colour = 0x0000ff}, text);
        const Bitmap b = bitmap();
        expectWithin(drawn(b), emoji->areaIn(stage));
        // The middle of the line, whose height is 50. The text colour is pure blue, so a large red
        // part can only come from the glyph itself.
        EXPECT_GT(at(b, 100 + int(emoji->width() / 2), 125), 0xc00000u) << text; // red and yellow
        emoji->removeFromParent();
    }
}

// After a change of scale the first frame stretches the glyphs, and the second draws them sharp. Then nothing is left to draw.
TEST_F(TextFieldTest, RestsWhenNothingChanges)
{
    TextField* f = add(100, 100, {.size = 20}, "剑客青岚");
    window.draw();
    EXPECT_FALSE(window.draw());
    f->setScale(2);
    EXPECT_TRUE(window.draw());
    EXPECT_TRUE(window.draw());
    EXPECT_FALSE(window.draw());
}

TEST_F(TextFieldTest, TellsWhatAReaderSees)
{
    TextField f;
    f.setHtml("<p class='f14_#1eff00'>a&lt;b</p><p>c</p>", sheet);
    EXPECT_EQ(f.plainText(), "a<b\nc");
    f.setText("<p>");
    EXPECT_EQ(f.plainText(), "<p>");
    // Comparing the strings alone would take this for no change.
    f.setHtml("<p>", sheet); // the same text, but no longer plain
    EXPECT_EQ(f.plainText(), "");

    Container page;
    for (const char* line : {"a", "", "hidden", "b"}) page.make<TextField>()->setText(line);
    page.child(2)->setVisible(false);
    // Leaves out the empty field as well as the hidden one, without a blank line for either.
    EXPECT_EQ(page.shownText(), "a\nb");
}

TEST_F(TextFieldTest, TextsShareOneBatchWithImages)
{
    add(10, 10, {.size = 20}, "剑客");
    stage.make<Quad>(10, 10, 0xff0000);
    add(10, 50, {.size = 30, .bold = true, .underline = true}, "青岚");
    bitmap();
    EXPECT_EQ(window.painter().batches(), 2u) << "the ground, which fills the stage, has a batch of its own";
}

// Other texts leave its glyphs alone, which are gone when the cache begins anew.
TEST_F(TextFieldTest, OutlivesAFullGlyphCache)
{
    add(10, 10, {.size = 20}, "剑客青岚");
    const Bitmap before = bitmap();
    // Each round adds 250 other glyphs; at size 190 they would cover about 9 million pixels. The
    // last round begins at another character, so it can't reuse those of the round before.
    for (const auto& [size, first] : {std::pair{18.f, 0x4e00}, {22.f, 0x4e00}, {190.f, 0x4e00}, {190.f, 0x5e00}}) {
        std::string large;
        for (int c = first; c < first + 250; ++c) appendUtf8(large, char32_t(c));
        TextField* f = add(0, 300, {.size = size}, large);
        bitmap();
        f->removeFromParent();
        // The first text was not touched meanwhile, so it must notice by itself that its glyphs
        // are gone and fetch them again.
        EXPECT_TRUE(bitmap().pixels == before.pixels) << size;
    }
}

// Shows texts of every kind on one page.
TEST_F(TextFieldTest, Page)
{
    stage.make<Quad>(1280, 720, 0x1e2440);
    float y = 20;
    for (const float size : {10.f, 12.f, 14.f, 16.f, 18.f, 20.f, 22.f, 30.f}) {
        add(20, y, {.size = size}, "剑客青岚 获得了 1,280 银币 Lv.71 (10.00%)");
        add(800, y, {.size = size, .colour = 0xffcc33, .bold = true}, "暗夜公爵 Bold 升级");
        // The height of the line and a gap of 8. The eight rows end at 261.5, well above the texts
        // from 420 on.
        y += size * 1.25f + 8;
    }
    auto* html = stage.make<TextField>(TextStyle{.size = 14});
    // Mixes the case of class names and both kinds of quotes, and wraps at 300, so the rules for
    // line breaks show as well.
    html->setHtml(
        "<p class='f16_#19e119_ld6_fwb_tac_ls1'>公告：服务器维护</p>"
        "<p class='f14_#ffffff_ld4'>[09:05:07] 你获得了 <span class='F14_#C600FF_TDU'>星辰之剑</span> 和 <span class=\"f14_#1eff00\">500&lt;银币&gt;</span>，请到背包中查看。“引号”不应该出现在行首，标点符号也是如此！Long English words wrap too.</p>"
        "<p class='f12_#e5cc80_tar'>右对齐</p>"
        "<p class='f12_#ffffff_ml20_mr20'>左右边距二十点的段落，用来看看边距是否正确地生效了没有。</p>",
        sheet);
    html->move(20, 420);
    html->setWrapWidth(300);
    TextField* rare =
        add(360, 420, {.size = 20}, "★★★☆☆ ⚔️🛡️👑🧝‍♂️🇨🇳 → ① ♥ ㊣ ™ 한국어 にほん");
    add(360, 460, {.size = 14}, "A\tB\t中文\tD\nLonger\tx\ty\tz");
    add(360, 540, {.size = 12}, "放大的文字 Scaled 2x")->setScale(2);
    add(700, 600, {.size = 20}, "旋转的文字 Rotated")->setRotation(-0.3f);
    // Has the same place and size as the centred field, so the picture shows whether the text sits
    // in its middle.
    stage.make<Quad>(300, 80, 0xd8c8a0)->move(360, 600);
    TextField* centred = add(360, 600, {.size = 14, .colour = 0x5a2e13, .align = Align::CENTRE}, "深色文字\n居中 300 × 80");
    centred->setSize(300, 80);
    bitmap("first");
    // The scaled and the turned text still need their sharp glyphs, so one more frame is due.
    // After that the page rests.
    EXPECT_TRUE(stage.needsDrawing());
    bitmap("rests");
    EXPECT_FALSE(stage.needsDrawing());
    rare->setVisible(false); // its fonts differ from device to device
    expectLook(bitmap("usual"), "texts");
}
