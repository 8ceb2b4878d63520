#pragma once
#include "engine/display/Texture.h"
#include "engine/text/Font.h"

#include <unordered_map>

namespace engine
{

// Keeps rasterised glyphs on a few GPU textures, so that texts are drawn in one batch with each other and with images.
class GlyphCache
{
public:
    struct Glyph {
        const Texture* page; // null if there is nothing to see
        Rect part;
        float left, top; // of the part, from the pen to the right and downwards
        bool coloured;
    };
    // The glyphs of one font drawn at one size in pixels.
    class Strike;

    static GlyphCache& current();

    // Empties the cache if it has grown too large. All glyphs and strikes from before are then invalid, and generation() has changed.
    void makeRoom();
    unsigned generation() const { return _generation; }

    Strike& strike(const Font& font, float width, float height);
    const Glyph& glyph(Strike& strike, uint32_t index, int quarter); // drawn that many quarters of a pixel to the right

    GlyphCache();
    ~GlyphCache();

private:
    struct Shelf {
        int y, height, x;
    };
    struct Page {
        TexturePtr texture;
        bool coloured;
        std::vector<Shelf> shelves;
    };
    Glyph place(const Font::Raster& raster);
    static bool fit(Page& page, int width, int height, int& x, int& y);

    std::vector<std::unique_ptr<Strike>> _strikes;
    std::vector<Page> _pages;
    unsigned _generation = 0;
};

}
