/*
 * Turns a layout into quads measured in pixels and paints them each frame. draw() settles the
 * scale first and has lookUp() make the quads anew only if the scale, the room or the cache's
 * generation is no longer the one they were made for; otherwise it paints the kept ones with the
 * current matrix. The quads point to pages of the GlyphCache, so the generation must be compared
 * before they are painted.
 */
#include "engine/text/TextDrawing.h"

#include "engine/text/GlyphCache.h"
#include "engine/text/TextLayout.h"

namespace engine
{

static constexpr float LARGEST = 200; // pixels; larger glyphs are stretched

bool TextDrawing::draw(Painter& painter, const Look& look, const TextLayout& layout, float room)
{
    const Matrix& m = look.matrix;
    const Point screen = painter.pixelsPerPoint();
    // The lengths of the matrix's two axes, so a rotation alone does not change the scale.
    Point wanted{std::hypot(m.a, m.b) * screen.x, std::hypot(m.c, m.d) * screen.y};
    // Ignores rounding errors, and 3D rotations, in which the scale differs from point to point.
    if (look.rotation3D || std::abs(wanted.x - screen.x) + std::abs(wanted.y - screen.y) < 1e-4f) wanted = screen;
    // While the scale changes, glyphs made for the screen's scale are stretched, which spares
    // rasterising them for each frame. Once two frames ask for the same scale, they are made for
    // it.
    const bool rests = wanted == _wantedBefore || wanted == screen;
    _wantedBefore = wanted;
    const Point pixels = rests ? wanted : screen;
    // With a scale of 0 there is nothing to see or to sharpen, so the caller need not draw again.
    if (!(wanted.x > 0 && wanted.y > 0)) return true;

    if (_cacheGeneration != GlyphCache::current().generation() || _scale != pixels || _room != room) {
        _scale = pixels;
        _room = room;
        lookUp(layout);
    }

    Look own = look;
    // The quads already contain the matrix's scale, so only the screen's is undone. With tx = 10.3
    // and 2 pixels per point, 20.6 becomes 21 and the text moves to 10.5.
    const bool upright = rests && !look.rotation3D && m.b == 0 && m.c == 0 && m.a > 0 && m.d > 0;
    if (upright) // puts the text on whole pixels
        own.matrix = {1 / screen.x, 0, 0, 1 / screen.y, std::round(m.tx * screen.x) / screen.x, std::round(m.ty * screen.y) / screen.y};
    else
        own.matrix = m * Matrix{1 / pixels.x, 0, 0, 1 / pixels.y, 0, 0};
    for (const Quad& q : _quads) {
        own.tint = q.colour;
        if (q.page)
            painter.image(own, *q.page, q.at, q.part);
        else
            painter.fill(own, q.at);
    }
    return rests;
}

void TextDrawing::lookUp(const TextLayout& layout)
{
    GlyphCache& cache = GlyphCache::current();
    // Must come before the generation is read and the first strike is fetched, as it may
    // invalidate all of them.
    cache.makeRoom();
    _cacheGeneration = cache.generation();
    _quads.clear();
    _quads.reserve(layout.glyphs.size());

    auto piece = layout.pieces.begin();
    for (const TextLayout::Line& line : layout.lines) {
        const float left = std::round(line.left(_room) * _scale.x);
        // Each round takes the glyphs that this line shares with one piece. A piece may go on in
        // the next line, so `piece` moves only once its end is passed.
        for (size_t i = line.begin; i < line.end;) {
            while (piece->end <= i) ++piece;
            const size_t end = std::min(line.end, piece->end);
            // At 300 pixels the stretch is 1.5: the glyph is rasterised at 200 and its quad
            // enlarged by 1.5.
            const float width = piece->size * _scale.x, height = piece->size * _scale.y,
                        stretch = std::max({1.f, width / LARGEST, height / LARGEST});
            GlyphCache::Strike& strike = cache.strike(*piece->font, width / stretch, height / stretch);
            const float from = layout.glyphs[i].x, to = layout.glyphs[end - 1].x + layout.glyphs[end - 1].advance;
            for (; i < end; ++i) {
                const TextLayout::Glyph& g = layout.glyphs[i];
                // A pen at 10.3 gives 41 quarters: the glyph is drawn shifted by 1 quarter and
                // placed at pixel 10.
                const long quarters = std::lround((left + (g.x + g.right) * _scale.x) * 4); // where its pen stands, in quarters of a pixel
                const GlyphCache::Glyph& glyph = cache.glyph(strike, g.index, int(quarters & 3));
                if (!glyph.page) continue;
                const float x = float(quarters >> 2) + glyph.left * stretch,
                            y = std::round((line.baseline - g.up) * _scale.y) + glyph.top * stretch;
                _quads.push_back({glyph.page,
                                  {x, y, glyph.part.width * stretch, glyph.part.height * stretch},
                                  glyph.part,
                                  glyph.coloured ? 0xffffff : piece->colour});
            }
            if (piece->underline) {
                // Both ends are rounded, not the width, so the underlines of adjoining pieces meet
                // without a gap.
                const float x = std::round(left + from * _scale.x), y = std::round((line.baseline + piece->size * 0.18f) * _scale.y);
                _quads.push_back(
                    {nullptr, {x, y, std::round(left + to * _scale.x) - x, std::max(1.f, std::round(height / 16))}, {}, piece->colour});
            }
        }
    }
}

}
