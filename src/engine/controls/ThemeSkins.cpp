/*
 * Draws the images of the default theme in code and hands them out as textures or as stretchable
 * backgrounds. A table gives each skin a size and a drawing function. The first request for a
 * texture places all of them in rows on one sheet, draws them there and cuts the sheet into parts,
 * which later requests share. The drawing functions count from the top left of their own image.
 */
#include "engine/controls/ThemeSkins.h"

#include "engine/display/Sketch.h"

namespace engine
{

using namespace palette;

namespace
{

constexpr size_t SKINS = size_t(ThemeSkin::COUNT);
constexpr int SHEET_WIDTH = 512, SPACE = 2; // between images, so that none shows in its neighbour

struct Drawing {
    int width, height;
    std::function<void(Sketch&, const Rect&)> draw;
};

Shape disc(Point middle, float radius)
{
    return roundedBox({middle.x - radius, middle.y - radius, 2 * radius, 2 * radius}, radius);
}

// Draws a shape whose ink changes from `top` to `foot`, with a rim.
void plate(Sketch& s, const Rect& at, const Shape& shape, Ink top, Ink foot, Ink rim, float width)
{
    s.draw(at, shape, top, foot);
    s.draw(at, rimOf(shape, width), rim);
}

void panel(Sketch& s, const Rect& at)
{
    const float margin = 10;
    const Rect frame{margin, margin, at.width - 2 * margin, at.height - 2 * margin};
    // The shadow is drawn first and 2 points lower, so that the frame covers all but its border.
    s.draw(at, roundedBox({frame.x, frame.y + 2, frame.width, frame.height}, 16), {0, .45f}, {0, .45f}, 14);
    plate(s, at, roundedBox(frame, 14), {SLATE_TOP}, {SLATE_FOOT}, {GOLD}, 3);
    s.draw(at, rimOf(roundedBox({frame.x + 5, frame.y + 5, frame.width - 10, frame.height - 10}, 10), 1), {BRONZE, .7f});
    for (const Point corner :
         {Point{frame.x, frame.y}, {frame.right(), frame.y}, {frame.x, frame.bottom()}, {frame.right(), frame.bottom()}}) {
        const float r = 8;
        plate(s, at, polygon({{corner.x, corner.y - r}, {corner.x + r, corner.y}, {corner.x, corner.y + r}, {corner.x - r, corner.y}}),
              {PALE_GOLD}, {PALE_GOLD}, {0x6b5127}, 1.5f);
    }
}

void ribbon(Sketch& s, const Rect& at)
{
    // The tips of the notches lie 20 points from each side, within the outer thirds of the 108
    // wide image (36 each), so a greater width does not bend them.
    const float l = 2, r = at.width - 2, t = 2, b = at.height - 2, m = at.height / 2, notch = 18;
    plate(s, at, polygon({{l, t}, {r, t}, {r - notch, m}, {r, b}, {l, b}, {l + notch, m}}), {0xb5433a}, {0x7c2622}, {PALE_GOLD}, 2);
}

std::function<void(Sketch&, const Rect&)> button(Colour top, Colour foot, Colour rim, float gloss)
{
    return [=](Sketch& s, const Rect& at) {
        // In a 48 high image the face ends at 45 and the shade, 2 points lower, at 47, which
        // leaves a dark edge below.
        const Rect face{1, 1, at.width - 2, at.height - 4};
        s.draw(at, roundedBox({1, 3, at.width - 2, at.height - 4}, 14), {0, .4f}, {0, .4f}, 2);
        plate(s, at, roundedBox(face, 14), {top}, {foot}, {rim}, 2);
        s.draw(at, roundedBox({face.x + 3, face.y + 3, face.width - 6, 15}, 7), {0xffffff, gloss});
    };
}

std::function<void(Sketch&, const Rect&)> field(float radius, Ink fill, Ink rim, float width = 1.5f)
{
    return [=](Sketch& s, const Rect& at) {
        plate(s, at, roundedBox({1, 1, at.width - 2, at.height - 2}, radius), fill, fill, rim, width);
    };
}

std::function<void(Sketch&, const Rect&)> check(bool on)
{
    return [=](Sketch& s, const Rect& at) {
        plate(s, at, roundedBox({2, 2, 24, 24}, 6), {0x0d1120}, {0x1a2136}, {GOLD}, 2);
        if (!on) return;
        s.draw(at, strokes({{8, 14.5f}, {12.5f, 19}, {20.5f, 9}}, 4), {0xffd87a}, {0xf0a030});
    };
}

std::function<void(Sketch&, const Rect&)> radio(bool on)
{
    return [=](Sketch& s, const Rect& at) {
        plate(s, at, disc({14, 14}, 12), {0x0d1120}, {0x1a2136}, {GOLD}, 2);
        if (on) s.draw(at, disc({14, 14}, 6), {0xffd87a}, {0xf0a030});
    };
}

std::function<void(Sketch&, const Rect&)> track(const Rect& groove)
{
    // Copies the rectangle itself, though it comes by reference: the one in the table's
    // initialiser is a temporary.
    return [=](Sketch& s, const Rect& at) { plate(s, at, roundedBox(groove, 4), {0x0d1120}, {0x0d1120}, {BRONZE}, 1.5f); };
}

void thumb(Sketch& s, const Rect& at)
{
    s.draw(at, disc({15, 16.5f}, 12), {0, .5f}, {0, .5f}, 3);
    plate(s, at, disc({15, 15}, 12), {0xf0b545}, {0xc27a1f}, {0xffe6ae}, 2);
    s.draw(at, disc({15, 15}, 4), {0xfffbe8, .8f});
}

void barFill(Sketch& s, const Rect& at)
{
    s.draw(at, roundedBox({0, 0, at.width, at.height}, 3.5f), {0x8fee84}, {0x2f9a48});
    s.draw(at, roundedBox({2, 1.5f, at.width - 4, 2.5f}, 1.2f), {0xffffff, .35f});
}

void line(Sketch& s, const Rect& at)
{
    for (float x = 0; x < at.width; ++x) { // column by column: the ink fades only downwards
        // In a 96 wide image the ink grows from 1/24 at the first column to full at x = 23, and
        // fades again after x = 72. The middle third, the part that stretches, is thus even.
        const float fade = std::min({1.f, (x + 1) / 24, (at.width - x) / 24});
        // The box is wider than its column, so that its left and right edges fall outside.
        s.draw({at.x + x, at.y, 1, at.height}, roundedBox({-1, 1, 3, 1}, 0), {GOLD, fade});
    }
}

// In the order of ThemeSkin, which serves as the index. A missing entry would still compile, but
// leave an empty function at the end, and calling that throws.
const std::array<Drawing, SKINS> DRAWINGS{{
    {96, 96, panel},
    {108, 44, ribbon},
    {30, 30, field(8, {0x0b0f1c, .62f}, {BRONZE, .9f})},
    {48, 48, button(0xf0b545, 0xc27a1f, 0x5a3a10, .24f)},
    {48, 48, button(0xc98a2b, 0x9b5f17, 0x5a3a10, .10f)},
    {48, 48, button(0xfabf58, 0xd28829, 0x7a5218, .26f)},
    {48, 48, button(0x8a8f99, 0x5f646e, 0x3a3e47, .14f)},
    {48, 48, button(0x46557e, 0x263050, 0x0f1424, .10f)},
    {48, 48, button(0x5a6b98, 0x323f66, 0x0f1424, .14f)},
    {48, 48, button(0x3a3f4d, 0x2a2e39, 0x0f1424, .06f)},
    {28, 28, check(false)},
    {28, 28, check(true)},
    {28, 28, radio(false)},
    {28, 28, radio(true)},
    {18, 18, field(6, {0x0d1120, .9f}, {BRONZE, .9f})},
    {12, 12, barFill},
    {30, 30, track({2, 11, 26, 8})},
    {30, 30, track({11, 2, 8, 26})},
    {30, 30, thumb},
    {10, 30, field(4, {0, .35f}, {0, 0})},
    {30, 10, field(4, {0, .35f}, {0, 0})},
    {10, 30, field(4, {GOLD, .85f}, {0x5a3a10, .8f}, 1)},
    {30, 10, field(4, {GOLD, .85f}, {0x5a3a10, .8f}, 1)},
    {96, 3, line},
}};

std::array<TexturePtr, SKINS> drawAll()
{
    std::array<Rect, SKINS> places;
    int x = 0, y = 0, row = 0;
    for (size_t i = 0; i < SKINS; ++i) {
        const Drawing& p = DRAWINGS[i];
        // The gap is not counted here, so an image may end right at the sheet's edge. The fifth
        // button ends at 488; the next would reach 538 and opens a second row at y = 96 + 2 = 98.
        if (x + p.width > SHEET_WIDTH) {
            x = 0;
            y += row + SPACE;
            row = 0;
        }
        places[i] = {float(x), float(y), float(p.width), float(p.height)};
        x += p.width + SPACE;
        row = std::max(row, p.height);
    }
    // Only now is the height known: the last row starts at 148 and is 3 high, which makes 151.
    Sketch sheet(SHEET_WIDTH, y + row);
    for (size_t i = 0; i < SKINS; ++i) DRAWINGS[i].draw(sheet, places[i]);

    const TexturePtr all = Texture::from(std::move(sheet.bitmap));
    std::array<TexturePtr, SKINS> textures;
    for (size_t i = 0; i < SKINS; ++i) textures[i] = all->part(places[i]);
    return textures;
}

}

TexturePtr themeTexture(ThemeSkin skin)
{
    // Drawn once, on the first call, and kept until the program ends. COUNT is no valid skin, as
    // the index is not checked.
    static const std::array<TexturePtr, SKINS> textures = drawAll();
    return textures[size_t(skin)];
}

std::unique_ptr<NineSlice> themeSkin(ThemeSkin skin, float alpha)
{
    auto s = std::make_unique<NineSlice>(themeTexture(skin));
    s->setAlpha(alpha);
    return s;
}

}
