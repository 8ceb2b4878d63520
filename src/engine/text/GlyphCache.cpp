/*
 * Packs rasterised glyphs onto shared texture pages and remembers where each one went. Callers run
 * makeRoom() first, then ask for a strike and, with it, for glyphs; a glyph that the strike does
 * not know yet is drawn by its font and put on a shelf of a page of the same kind. Only makeRoom()
 * throws anything away, so strikes, glyphs and page pointers stay valid until it is called again.
 */
#include "engine/text/GlyphCache.h"

#include "engine/display/GpuTexture.h"

namespace engine
{

static constexpr int PAGE = 1024, COLOURED_PAGE = 512, RIM = 1; // pixels; the rim keeps neighbours apart when glyphs are stretched
static constexpr size_t MOST_PAGES = 8;

class GlyphCache::Strike
{
public:
    const Font& font;
    const float width, height; // font size in pixels, rounded to 1/64
    std::unordered_map<uint32_t, Glyph> glyphs;
};

GlyphCache::GlyphCache() = default;
GlyphCache::~GlyphCache() = default;

GlyphCache& GlyphCache::current()
{
    static GlyphCache cache;
    return cache;
}

void GlyphCache::makeRoom()
{
    // Tested only here, so the cache may grow past the limit while a text is being looked up.
    if (_pages.size() <= MOST_PAGES) return;
    _strikes.clear();
    _pages.clear();
    ++_generation;
}

GlyphCache::Strike& GlyphCache::strike(const Font& font, float width, float height)
{
    // Sizes that differ by rounding errors share a strike: 12.004 * 64 is 768.256, which becomes
    // 768 and so 12. It also makes the comparison with == below dependable.
    width = std::round(width * 64) / 64;
    height = std::round(height * 64) / 64;
    for (const auto& s : _strikes)
        if (&s->font == &font && s->width == width && s->height == height) return *s;
    _strikes.emplace_back(new Strike{font, width, height, {}});
    return *_strikes.back();
}

const GlyphCache::Glyph& GlyphCache::glyph(Strike& strike, uint32_t index, int quarter)
{
    // `quarter` must be 0 to 3, as it fills the two lowest bits: index 5 with quarter 3 gives key
    // 23. Glyphs with nothing to see are kept as well, so they are not drawn again.
    const auto [found, isNew] = strike.glyphs.try_emplace(index << 2 | uint32_t(quarter));
    if (isNew) found->second = place(strike.font.draw(index, strike.width, strike.height, float(quarter) / 4));
    return found->second;
}

bool GlyphCache::fit(Page& page, int width, int height, int& x, int& y)
{
    const int size = page.texture->gpuTexture->width();
    int bottom = RIM;
    for (Shelf& s : page.shelves) {
        bottom = s.y + s.height;
        // A shelf takes only glyphs of at least three quarters of its height: one of 20 pixels
        // takes 15 to 20.
        if (height > s.height || height * 4 < s.height * 3 || s.x + width > size) continue;
        x = s.x;
        y = s.y;
        s.x += width;
        return true;
    }
    if (bottom + height > size || RIM + width > size) return false;
    page.shelves.push_back({bottom, height, RIM + width});
    x = RIM;
    y = bottom;
    return true;
}

GlyphCache::Glyph GlyphCache::place(const Font::Raster& raster)
{
    const int width = raster.width, height = raster.height, size = raster.coloured ? COLOURED_PAGE : PAGE;
    if (width <= 0 || height <= 0 || width + 2 * RIM > size || height + 2 * RIM > size) return {};
    int x = 0, y = 0;
    // fit() also reserves the place and sets x and y when it succeeds, so the search must stop at
    // the first success.
    auto page = std::find_if(_pages.begin(), _pages.end(),
                             [&](Page& p) { return p.coloured == raster.coloured && fit(p, width + RIM, height + RIM, x, y); });
    if (page == _pages.end()) {
        Bitmap empty{size, size, std::vector<uint8_t>(size_t(size) * size_t(size) * (raster.coloured ? 4 : 1)),
                     raster.coloured ? PixelFormat::RGBA : PixelFormat::ALPHA};
        _pages.push_back({Texture::from(std::make_shared<GpuTexture>(std::move(empty))), raster.coloured, {}});
        page = std::prev(_pages.end());
        // Cannot fail, as the size was checked against an empty page above.
        fit(*page, width + RIM, height + RIM, x, y);
    }
    page->texture->gpuTexture->update(x, y, width, height, raster.pixels);
    return {
        page->texture.get(), {float(x), float(y), float(width), float(height)}, float(raster.left), float(-raster.top), raster.coloured};
}

}
