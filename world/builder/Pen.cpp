/*
 * Wraps cairo and pango in a small set of drawing steps. A shape call starts a new path, a colour
 * call sets the source, and fill or rim then uses both up, so the source must be set before the
 * fill. Text becomes a path as well, so that it can be shaded and outlined like a shape. Figures
 * are surfaces, kept for each thread in growing sizes and scaled down to fit.
 */
#include "Pen.h"

#include "Shapes.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace world
{

// Takes 0xRRGGBB: 0xd8b36a gives 216, 179 and 106, each divided by 255. Higher bits are ignored.
Colour rgb(unsigned v, double alpha)
{
    return {((v >> 16) & 255) / 255., ((v >> 8) & 255) / 255., (v & 255) / 255., alpha};
}

// Alpha is mixed along with the colours. The share is not clamped, so one outside 0 to 1 leaves
// the range between both colours.
Colour mix(Colour a, Colour b, double t)
{
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

// The sign picks the goal and the size tells how far to go: -0.25 takes a channel from 0.8 to 0.6.
// Giving the goal the same alpha keeps the transparency as it was.
Colour lit(Colour k, double by)
{
    const double to = by > 0 ? 1 : 0;
    return mix(k, {to, to, to, k.a}, std::abs(by));
}

namespace palette
{
const Colour gold = rgb(0xd8b36a), paleGold = rgb(0xf3d58c), bronze = rgb(0x7a6238), cream = rgb(0xffefcf);
const Colour slateTop = rgb(0x2b3550), slateFoot = rgb(0x171d30), night = rgb(0x0d1120);
const Colour red = rgb(0xb5433a), redFoot = rgb(0x7c2622), amber = rgb(0xf0b545), amberFoot = rgb(0xc27a1f);
const Colour steel = rgb(0x5c6c96), steelFoot = rgb(0x36415f), green = rgb(0x7fe07a), greenFoot = rgb(0x2f9a48), ink = rgb(0x24150a);

Colour quality(int n)
{
    static const unsigned colours[] = {0x6b7385, 0x8f97a3, 0x4caf6a, 0x3d8fe0, 0xa45ee0, 0xf08c2e, 0xd9a441};
    // Numbers outside the table take its nearest end: -1 gives the first colour, 9 the last.
    return rgb(colours[std::clamp(n, 0, 6)]);
}
}

Pen::Pen(int width, int height) : c(nullptr), surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)), w(width), h(height)
{
    // The context needs the finished surface. It is declared before it in the class, so it starts
    // as null and is made here.
    c = cairo_create(surface);
}

// Surfaces are counted by reference, so one that somebody else has referenced outlives the pen.
Pen::~Pen()
{
    cairo_destroy(c);
    cairo_surface_destroy(surface);
}

void Pen::colour(Colour k)
{
    cairo_set_source_rgba(c, k.r, k.g, k.b, k.a);
}

// Sets a two-colour pattern as the source and takes over the caller's pattern. The context holds
// its own reference, so ours can be given up at once.
static void use(cairo_t* c, cairo_pattern_t* p, Colour a, Colour b)
{
    cairo_pattern_add_color_stop_rgba(p, 0, a.r, a.g, a.b, a.a);
    cairo_pattern_add_color_stop_rgba(p, 1, b.r, b.g, b.b, b.a);
    cairo_set_source(c, p);
    cairo_pattern_destroy(p);
}

// The heights are in current coordinates, not relative to the shape. Above and below them the end
// colours simply go on.
void Pen::fade(double top, double foot, Colour above, Colour below)
{
    use(c, cairo_pattern_create_linear(0, top, 0, foot), above, below);
}

void Pen::glow(double x, double y, double radius, Colour middle, Colour outside)
{
    use(c, cairo_pattern_create_radial(x, y, 0, x, y, radius), middle, outside);
}

void Pen::box(double x, double y, double bw, double bh, double r)
{
    // The radius may not pass half the shorter side, or the arcs would overlap: 15 on a box of
    // 40x20 becomes 10, which gives round ends. Cairo joins the arcs with straight lines.
    r = std::min({r, bw / 2, bh / 2});
    cairo_new_path(c);
    cairo_arc(c, x + bw - r, y + r, r, -M_PI / 2, 0);
    cairo_arc(c, x + bw - r, y + bh - r, r, 0, M_PI / 2);
    cairo_arc(c, x + r, y + bh - r, r, M_PI / 2, M_PI);
    cairo_arc(c, x + r, y + r, r, M_PI, M_PI * 1.5);
    cairo_close_path(c);
}

void Pen::disc(double x, double y, double r)
{
    // Without a new path, cairo would draw a line from the last point to the start of the arc.
    cairo_new_path(c);
    cairo_arc(c, x, y, r, 0, 2 * M_PI);
}

void Pen::diamond(double x, double y, double half)
{
    cairo_new_path(c);
    cairo_move_to(c, x, y - half);
    cairo_line_to(c, x + half, y);
    cairo_line_to(c, x, y + half);
    cairo_line_to(c, x - half, y);
    cairo_close_path(c);
}

void Pen::star(double x, double y, double radius, int points, double waist)
{
    cairo_new_path(c);
    // Corners alternate between the radius and the waist, starting at the top. Five points make
    // ten corners, 36 degrees apart; with radius 50 and waist .42 the inner ones lie at 21.
    for (int i = 0; i < points * 2; ++i) {
        const double a = i * M_PI / points - M_PI / 2, r = i % 2 ? radius * waist : radius;
        cairo_line_to(c, x + cos(a) * r, y + sin(a) * r);
    }
    cairo_close_path(c);
}

void Pen::fill()
{
    cairo_fill(c);
}

// The line is centred on the outline, so half its width lies outside the shape. The path is gone
// afterwards.
void Pen::rim(Colour k, double width)
{
    colour(k);
    cairo_set_line_width(c, width);
    cairo_stroke(c);
}

// The fill uses the source set before; the colour given here is for the rim alone. The path is
// preserved for the stroke, which then clears it.
void Pen::fillAndRim(Colour k, double width)
{
    cairo_fill_preserve(c);
    rim(k, width);
}

void Pen::shadow(double x, double y, double bw, double bh, double radius, double reach, double depth)
{
    // Stacks ever smaller boxes, so the dark gathers towards the middle. Reach 10 and depth .35
    // lay ten boxes of .035; where all overlap the result is about .30. The whole pile sits 3.5
    // lower, as light comes from above.
    for (double i = reach; i > 0; --i) {
        box(x - i, y - i + reach * .35, bw + 2 * i, bh + 2 * i, radius + i);
        colour({0, 0, 0, depth / reach});
        fill();
    }
}

namespace
{
// How letters are shaded and outlined; a width of 0 means no outline.
struct Lettering {
    Colour above, below, outline;
    double width;
};

// The caller owns the layout and must release it with g_object_unref. The absolute size is in
// drawing units, so no screen resolution enters into it.
PangoLayout* layoutOf(cairo_t* c, const std::string& words, double size, const char* font)
{
    PangoLayout* l = pango_cairo_create_layout(c);
    PangoFontDescription* d = pango_font_description_from_string(font);
    pango_font_description_set_absolute_size(d, size * PANGO_SCALE);
    pango_layout_set_font_description(l, d);
    pango_layout_set_text(l, words.c_str(), -1);
    pango_font_description_free(d);
    return l;
}

// The shared way for all text here: measure, shrink if needed, place by the baseline, then outline
// and fill the letters as one path.
void letters(Pen& p, double x, double y, double bw, double bh, const std::string& words, double size, Align align, bool bold,
             const Lettering& k)
{
    cairo_t* const c = p.c;
    const char* const font = bold ? "Noto Serif CJK SC Bold" : "Noto Serif CJK SC";
    PangoLayout* l = layoutOf(c, words, size, font);
    int width = 0, height = 0;
    pango_layout_get_pixel_size(l, &width, &height);
    if (width > bw) {
        // The size itself is changed, not only the layout, because baseline, shading and position
        // are reckoned from it. Words 200 wide in a box of 150 go from size 40 to 30.
        size *= bw / width;
        g_object_unref(l);
        l = layoutOf(c, words, size, font);
        pango_layout_get_pixel_size(l, &width, &height);
    }
    const double left = align == Align::left ? x : align == Align::right ? x + bw - width : x + (bw - width) / 2;
    // The baseline follows from the size, not from the font's line height: size 40 in a box 60
    // high puts it at 30 + 14.8 = 44.8. Pango places a layout by its top, hence the subtraction
    // after it.
    const double baseline = y + bh / 2 + size * .37;
    const double top = baseline - pango_layout_get_baseline(l) / double(PANGO_SCALE);
    cairo_save(c);
    cairo_new_path(c);
    cairo_move_to(c, left, top);
    pango_cairo_layout_path(c, l);
    cairo_set_line_join(c, CAIRO_LINE_JOIN_ROUND);
    if (k.width > 0) {
        // Each stroke uses up the path, so a copy serves the shadow, the outline and the fill in
        // turn.
        cairo_path_t* path = cairo_copy_path(c);
        cairo_new_path(c);
        // The copy holds plain coordinates, so appending it after the shift puts the shadow lower.
        cairo_translate(c, 0, k.width * .4);
        cairo_append_path(c, path);
        p.rim({0, 0, 0, .4}, k.width * 2);
        cairo_translate(c, 0, -k.width * .4);
        cairo_append_path(c, path);
        // Twice the width, since the inner half of the line is covered by the fill that follows.
        p.rim(k.outline, k.width * 2);
        cairo_append_path(c, path);
        cairo_path_destroy(path);
    }
    p.fade(baseline - size * .85, baseline + size * .1, k.above, k.below);
    p.fill();
    cairo_restore(c);
    g_object_unref(l);
}
}

void Pen::text(double x, double y, double bw, double bh, const std::string& words, double size, Colour k, Align align, bool bold)
{
    // The shadow fades with the text, so faint words do not get a heavy shadow. It is drawn first
    // and lies under the words.
    const Colour dark{0, 0, 0, .6 * k.a};
    const Lettering below{dark, dark, {}, 0}, above{k, k, {}, 0};
    letters(*this, x + 1, y + 1.5, bw, bh, words, size, align, bold, below);
    letters(*this, x, y, bw, bh, words, size, align, bold, above);
}

void Pen::stamp(double x, double y, double bw, double bh, const std::string& words, double size, Colour above, Colour below)
{
    letters(*this, x, y, bw, bh, words, size, Align::centre, true, {above, below, {}, 0});
}

void Pen::lettering(double x, double y, double bw, double bh, const std::string& words, double size, Colour above, Colour below,
                    Colour outline, Align align)
{
    // The outline grows with the size: 40 gives 2.8, and small text keeps at least 1.2. The box is
    // narrowed by that on both sides to leave room for it.
    const double width = std::max(1.2, size * .07);
    const Lettering k{above, below, outline, width};
    letters(*this, x + width, y, bw - 2 * width, bh, words, size, align, true, k);
}

namespace
{
// The picture at twice its size, with its edges kept firm. The font's pictures have 136 pixels, and plain scaling would blur them.
cairo_surface_t* enlarged(cairo_surface_t* from)
{
    const int w = cairo_image_surface_get_width(from), h = cairo_image_surface_get_height(from);
    cairo_surface_t* to = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, w * 2, h * 2);
    cairo_t* c = cairo_create(to);
    cairo_scale(c, 2, 2);
    cairo_set_source_surface(c, from, 0, 0);
    cairo_pattern_set_filter(cairo_get_source(c), CAIRO_FILTER_BEST);
    cairo_paint(c);
    cairo_destroy(c);
    // Cairo must finish its drawing before the pixels are read directly.
    cairo_surface_flush(to);

    const int stride = cairo_image_surface_get_stride(to);
    unsigned char* const data = cairo_image_surface_get_data(to);
    // The blur reads from a copy, because the surface's own bytes are overwritten further down.
    const std::vector<unsigned char> stepped(data, data + size_t(stride) * h * 2);
    std::vector<unsigned char> soft(stepped.size()); // without the steps that doubling leaves along slanted edges
    for (int y = 0; y < h * 2; ++y) {
        // Here x counts bytes: x / 4 is the pixel and x % 4 its channel.
        for (int x = 0; x < w * 8; ++x) {
            static constexpr int WEIGHTS[] = {1, 4, 6, 4, 1};
            // The weights add up to 16 each way, 256 in all, and the 128 rounds to the nearest: an
            // even area of 200 stays 200.
            int sum = 128;
            for (int dy = -2; dy <= 2; ++dy)
                for (int dx = -2; dx <= 2; ++dx)
                    sum += WEIGHTS[dy + 2] * WEIGHTS[dx + 2] *
                           stepped[size_t(std::clamp(y + dy, 0, h * 2 - 1)) * stride +
                                   size_t(std::clamp(x / 4 + dx, 0, w * 2 - 1) * 4 + x % 4)];
            soft[size_t(y) * stride + size_t(x)] = static_cast<unsigned char>(sum / 256);
        }
    }
    const auto at = [&](int x, int y, int channel) {
        return int(soft[size_t(std::clamp(y, 0, h * 2 - 1)) * stride + size_t(std::clamp(x, 0, w * 2 - 1)) * 4 + channel]);
    };
    for (int y = 0; y < h * 2; ++y) {
        for (int x = 0; x < w * 2; ++x) {
            unsigned char* const pixel = data + size_t(y) * stride + size_t(x) * 4;
            // Alpha goes first, as the last byte of a pixel in little-endian memory. The colours
            // are premultiplied and may not exceed it, so its final value must be known.
            for (int k = 3; k >= 0; --k) {
                int low = 255, high = 0, sum = 0;
                for (int dy = -2; dy <= 2; dy += 2) {
                    for (int dx = -2; dx <= 2; dx += 2) {
                        const int v = at(x + dx, y + dy, k);
                        low = std::min(low, v), high = std::max(high, v), sum += v;
                    }
                }
                // Pushes the value away from the mean of its nine samples: 150 with a sum of 1200
                // gives 150 + 75 = 225. The clamp to the lowest and highest sample keeps bright or
                // dark seams from forming along the edges.
                const int v = at(x, y, k), sharp = v + (v * 9 - sum) / 2;
                pixel[k] = static_cast<unsigned char>(std::clamp(sharp, low, k == 3 ? high : std::min(high, int(pixel[3]))));
            }
        }
    }
    // Tells cairo that the pixels were changed without it.
    cairo_surface_mark_dirty(to);
    return to;
}

struct Glyph {
    std::vector<cairo_surface_t*> sizes; // each twice the one before
};

// Gives a figure with at least steps + 1 sizes, making what is lacking. Our own shapes are tried
// first, then the colour font. The map does not move its entries, so the reference stays good when
// others are added.
const Glyph& glyphOf(const std::string& text, size_t steps)
{
    static thread_local std::map<std::string, Glyph> known; // kept to the end of the run
    Glyph& glyph = known[text];
    if (cairo_surface_t* const own = glyph.sizes.empty() ? shape(text) : nullptr) glyph.sizes.push_back(own);
    if (glyph.sizes.empty()) {
        // The size of the picture is unknown until the layout is measured, and a layout needs a
        // context, so a tiny surface lends one.
        cairo_surface_t* const probe = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 1, 1);
        cairo_t* c = cairo_create(probe);
        PangoLayout* l = layoutOf(c, text, 109, "Noto Color Emoji");
        PangoRectangle ink;
        pango_layout_get_pixel_extents(l, &ink, nullptr);
        cairo_surface_t* s = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::max(ink.width, 1), std::max(ink.height, 1));
        cairo_t* draw = cairo_create(s);
        // The ink may begin away from the layout's origin; this moves it to the corner of the
        // picture.
        cairo_move_to(draw, -ink.x, -ink.y);
        pango_cairo_show_layout(draw, l);
        cairo_destroy(draw);
        g_object_unref(l);
        cairo_destroy(c);
        cairo_surface_destroy(probe);
        glyph.sizes.push_back(s);
    }
    while (glyph.sizes.size() <= steps) glyph.sizes.push_back(enlarged(glyph.sizes.back()));
    return glyph;
}
}

void Pen::figure(double x, double y, double size, const std::string& glyph, bool standing)
{
    // Takes a doubled picture for larger sizes: none up to 150, one doubling up to 300, two above.
    const size_t steps = size <= 150 ? 0 : size <= 300 ? 1 : 2;
    cairo_surface_t* const s = glyphOf(glyph, steps).sizes[steps];
    const double gw = cairo_image_surface_get_width(s), gh = cairo_image_surface_get_height(s), k = size / std::max(gw, gh);
    cairo_save(c);
    // The longer side fills the square and the spare room goes around the other. A picture of
    // 136x68 at size 136 leaves 68: standing it moves down by all of it, otherwise by 34.
    cairo_translate(c, x + (size - gw * k) / 2, y + (size - gh * k) / (standing ? 1 : 2));
    cairo_scale(c, k, k);
    cairo_set_source_surface(c, s, 0, 0);
    cairo_pattern_set_filter(cairo_get_source(c), CAIRO_FILTER_GOOD);
    cairo_paint(c);
    cairo_restore(c);
}

void Pen::figureShadow(double x, double y, double size, const std::string& glyph)
{
    cairo_surface_t* const s = glyphOf(glyph, 0).sizes[0];
    const double gw = cairo_image_surface_get_width(s), gh = cairo_image_surface_get_height(s), k = size / std::max(gw, gh);
    // Eight faint copies on a small circle blur the edge; where all overlap they reach about .61.
    // The mask takes only the alpha of the figure, so its colours do not show. The place matches a
    // centred figure, not a standing one.
    for (int i = 0; i < 8; ++i) {
        const double a = i * M_PI / 4, reach = std::max(1., size * .02);
        cairo_save(c);
        cairo_translate(c, x + size / 2 + cos(a) * reach, y + size / 2 + sin(a) * reach + reach * 1.4);
        cairo_scale(c, k, k);
        colour({0, 0, 0, .11});
        cairo_mask_surface(c, s, -gw / 2, -gh / 2);
        cairo_restore(c);
    }
}

}
