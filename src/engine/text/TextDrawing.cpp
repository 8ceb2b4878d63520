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
    Point wanted{std::hypot(m.a, m.b) * screen.x, std::hypot(m.c, m.d) * screen.y};
    if (look.turn || std::abs(wanted.x - screen.x) + std::abs(wanted.y - screen.y) < 1e-4f) wanted = screen; // also while it turns
    const bool rests = wanted == _wanted || wanted == screen;
    _wanted = wanted;
    const Point pixels = rests ? wanted : screen;
    if (!(wanted.x > 0 && wanted.y > 0)) return true;

    // An upright text begins at a whole pixel, or a quarter beside it.
    const bool upright = rests && !look.turn && m.b == 0 && m.c == 0 && m.a > 0 && m.d > 0;
    const long quarters = upright ? std::lround(m.tx * screen.x * 4) : 0;
    const int quarter = int(quarters & 3);

    if (_age != GlyphCache::current().age() || _pixels != pixels || _room != room || _quarter != quarter) {
        _pixels = pixels;
        _room = room;
        _quarter = quarter;
        lookUp(layout);
    }

    Look own = look;
    if (upright)
        own.matrix = {1 / screen.x, 0, 0, 1 / screen.y, float(quarters >> 2) / screen.x, std::round(m.ty * screen.y) / screen.y};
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
    cache.makeRoom();
    _age = cache.age();
    _quads.clear();
    _quads.reserve(layout.glyphs.size());

    const float shift = float(_quarter) / 4;
    auto piece = layout.pieces.begin();
    for (const TextLayout::Line& line : layout.lines) {
        const float left = line.left(_room);
        for (size_t i = line.begin; i < line.end;) {
            while (piece->end <= i) ++piece;
            const size_t end = std::min(line.end, piece->end);
            const float stretch = std::max(1.f, piece->size * std::max(_pixels.x, _pixels.y) / LARGEST);
            GlyphCache::Strike& strike = cache.strike(*piece->font, piece->size * _pixels.x / stretch, piece->size * _pixels.y / stretch);
            const auto endOf = [&](size_t glyph) { return (left + layout.glyphs[glyph].x) * _pixels.x + shift; };
            const float from = endOf(i);
            for (; i < end; ++i) {
                const TextLayout::Glyph& g = layout.glyphs[i];
                // Letters stand to a quarter of a pixel; Chinese characters, which are wide, on whole ones.
                const long pen = std::lround(((left + g.x + g.right) * _pixels.x + shift) * 4);
                const bool wide = g.advance > piece->size * 0.9f;
                const GlyphCache::Glyph& glyph = cache.glyph(strike, g.index, wide || stretch > 1 ? 0 : int(pen & 3));
                if (!glyph.page) continue;
                const float x = wide ? std::floor(float(pen) / 4 + 0.5f) : float(pen >> 2),
                            y = std::round((line.baseline - g.up) * _pixels.y);
                _quads.push_back(
                    {glyph.page,
                     {x + glyph.left * stretch, y + glyph.top * stretch, glyph.part.width * stretch, glyph.part.height * stretch},
                     glyph.part,
                     glyph.coloured ? 0xffffff : piece->colour});
            }
            if (piece->underline) {
                const float to = (left + layout.glyphs[end - 1].x + layout.glyphs[end - 1].advance) * _pixels.x + shift;
                const float thick = std::max(1.f, std::round(piece->size * _pixels.y / 16)),
                            y = std::round((line.baseline + piece->size * 0.18f) * _pixels.y);
                _quads.push_back({nullptr, {std::round(from), y, std::round(to) - std::round(from), thick}, {}, piece->colour});
            }
        }
    }
}

}
