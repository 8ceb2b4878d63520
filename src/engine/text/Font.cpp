/*
 * Finds the device's fonts with Fontconfig, turns text into placed glyphs with HarfBuzz and draws
 * glyphs with FreeType. One SystemFonts object, made at first use, owns the FreeType library and
 * the fonts handed out by serif() and fallback(), which are opened when first asked for and then
 * kept. A Font holds the same file twice: as a face for draw() and as a shaper for shape().
 * Shaping gives lengths in font sizes, independent of pixels, and drawing takes the size in
 * pixels. A font that cannot be opened still exists, but draws nothing.
 */
#include "engine/text/Font.h"

#include "engine/base/Log.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H
#include FT_OUTLINE_H
#include <fontconfig/fontconfig.h>
#include <hb.h>

namespace engine
{

namespace
{

// Makes a deleter type out of a C function that destroys an object, so that std::unique_ptr needs
// no room for a function pointer.
template<auto F>
struct Ends {
    template<class T>
    void operator()(T* t) const
    {
        F(t);
    }
};
using Pattern = std::unique_ptr<FcPattern, Ends<FcPatternDestroy>>;
using FontList = std::unique_ptr<FcFontSet, Ends<FcFontSetDestroy>>;

// The device's fonts. serif() is the best match for Chinese text with serifs; fallback() goes through all fonts, the most similar first.
class SystemFonts
{
public:
    static SystemFonts& current()
    {
        static SystemFonts fonts;
        return fonts;
    }

    const Font& serif(bool bold)
    {
        // Index 0 is the regular font, 1 the bold one. If nothing is found, open() still returns a
        // font, so the reference below is valid.
        std::unique_ptr<Font>& font = _serif[bold];
        if (!font) {
            const Pattern wanted = pattern(bold);
            FcResult result;
            const Pattern found(FcFontMatch(nullptr, wanted.get(), &result));
            font = open(found.get());
        }
        return *font;
    }

    const Font& fallback(char32_t character, bool coloured, bool bold)
    {
        if (!_sorted) {
            FcResult result;
            // FcFalse keeps fonts that add no new characters to those before them; the search
            // below needs them, as it also chooses by colour. The order is that for regular
            // weight, and bold matters only for the last resort, serif().
            _sorted.reset(FcFontSort(nullptr, pattern(false).get(), FcFalse, nullptr, &result));
            if (_sorted) _fallbacks.resize(size_t(_sorted->nfont));
        }
        // The first pass takes fonts that are coloured, or not, as wished; the second takes the
        // others. A coloured character that no coloured font has is thus still found in a plain
        // one.
        for (const bool asWished : {true, false}) {
            for (size_t i = 0; i < _fallbacks.size(); ++i) {
                FcPattern* const p = _sorted->fonts[i];
                FcBool colour = FcFalse;
                FcPatternGetBool(p, FC_COLOR, 0, &colour);
                FcCharSet* characters = nullptr;
                if ((bool(colour) == coloured) != asWished || FcPatternGetCharSet(p, FC_CHARSET, 0, &characters) != FcResultMatch) continue;
                if (!FcCharSetHasChar(characters, character)) continue;
                // Opened at the same index as in the sorted list, and only when a character needs
                // it, since a device may have hundreds of fonts.
                if (!_fallbacks[i]) _fallbacks[i] = open(p);
                return *_fallbacks[i];
            }
        }
        return serif(bold);
    }

    FT_Library library = nullptr;

private:
    SystemFonts()
    {
        FT_Init_FreeType(&library);
        // Thickens the strokes: small light letters on dark panels would look thin and grey.
        FT_Bool off = 0;
        FT_Property_Set(library, "cff", "no-stem-darkening", &off);
        // A stroke 0.5 pixels wide grows to 0.75, and one of 2.333 or more stays as it is. Only
        // the driver for CFF outlines is set; other font formats are not affected.
        FT_Int widths[]{500, 250, 1000, 180, 1667, 120, 2333, 0}; // pairs: a stroke's width, what is added to it; thousandths of a pixel
        FT_Property_Set(library, "cff", "darkening-parameters", widths);
        FcInit();
    }
    ~SystemFonts()
    {
        // The members would be destroyed only after this body, too late: faces must be closed
        // before their library, and the font set freed before FcFini().
        for (auto& f : _serif) f.reset();
        _fallbacks.clear();
        _sorted.reset();
        FcFini();
        FT_Done_FreeType(library);
    }

    static Pattern pattern(bool bold)
    {
        Pattern p(FcPatternCreate());
        for (const char* family : {"Noto Serif CJK SC", "serif"})
            FcPatternAddString(p.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(family));
        FcPatternAddString(p.get(), FC_LANG, reinterpret_cast<const FcChar8*>("zh-cn"));
        FcPatternAddInteger(p.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
        // Applies the user's configuration and then the default values; Fontconfig expects both
        // before a pattern is matched or sorted.
        FcConfigSubstitute(nullptr, p.get(), FcMatchPattern);
        FcDefaultSubstitute(p.get());
        return p;
    }

    static std::unique_ptr<Font> open(FcPattern* found)
    {
        FcChar8* file = nullptr;
        int index = 0;
        if (!found || FcPatternGetString(found, FC_FILE, 0, &file) != FcResultMatch) return std::make_unique<Font>("", 0);
        FcPatternGetInteger(found, FC_INDEX, 0, &index);
        return std::make_unique<Font>(reinterpret_cast<const char*>(file), index);
    }

    std::unique_ptr<Font> _serif[2];
    FontList _sorted;
    std::vector<std::unique_ptr<Font>> _fallbacks;
};

// Shrinks the bitmap of a coloured glyph; each pixel is the mean of those that it covers.
std::vector<uint8_t> shrink(const FT_Bitmap& from, int width, int height)
{
    std::vector<uint8_t> pixels(size_t(width) * size_t(height) * 4);
    for (int y = 0; y < height; ++y) {
        // From 10 rows to 4, the ranges are 0-2, 2-5, 5-7 and 7-10, without gap or overlap. When a
        // bitmap is enlarged, the std::max() keeps at least one row, so that the count is not 0.
        // The columns work alike.
        const int top = y * int(from.rows) / height, bottom = std::max(top + 1, (y + 1) * int(from.rows) / height);
        for (int x = 0; x < width; ++x) {
            const int left = x * int(from.width) / width, right = std::max(left + 1, (x + 1) * int(from.width) / width);
            int sum[4]{};
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u)
                    for (int c = 0; c < 4; ++c) sum[c] += from.buffer[v * from.pitch + u * 4 + c];
            uint8_t* const to = &pixels[size_t(y * width + x) * 4];
            const int count = (bottom - top) * (right - left);
            // FreeType's coloured pixels are premultiplied by their alpha, so plain means are
            // right, and the result is premultiplied too.
            for (int c = 0; c < 4; ++c) to[c == 3 ? 3 : 2 - c] = uint8_t(sum[c] / count); // stored as blue, green, red
        }
    }
    return pixels;
}

}

struct Font::Inner {
    std::unique_ptr<FT_FaceRec, Ends<FT_Done_Face>> face;
    std::unique_ptr<hb_font_t, Ends<hb_font_destroy>> shaper;
    float unit = 1;                   // length of the shaper's unit, in font sizes
    // Kept so that draw() sets the size of the face only when it changes.
    FT_F26Dot6 width = 0, height = 0; // the size set last
};

const Font& Font::serif(bool bold)
{
    return SystemFonts::current().serif(bold);
}

const Font& Font::fallback(char32_t character, bool coloured, bool bold)
{
    return SystemFonts::current().fallback(character, coloured, bold);
}

Font::Font(const char* file, int index) : _inner(std::make_unique<Inner>())
{
    FT_Face face = nullptr;
    // A failure leaves the face null, which draw() tests. HarfBuzz gives empty objects instead of
    // null, so the lines below work all the same.
    if (FT_New_Face(SystemFonts::current().library, file, index, &face)) Log::error("font: cannot open \"", file, '"');
    _inner->face.reset(face);
    const std::unique_ptr<hb_blob_t, Ends<hb_blob_destroy>> blob(hb_blob_create_from_file(file));
    const std::unique_ptr<hb_face_t, Ends<hb_face_destroy>> tables(hb_face_create(blob.get(), unsigned(index)));
    // The shaper holds references to the tables, and these to the blob, so both local pointers may
    // let go at the end.
    _inner->shaper.reset(hb_font_create(tables.get()));
    // The shaper's default scale is the number of units per em: with 1000 units, an advance of 500
    // becomes 0.5 font sizes.
    _inner->unit = 1.f / float(hb_face_get_upem(tables.get()));
}

Font::~Font() = default;

void Font::shape(std::u32string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) const
{
    // One buffer serves all fonts to save allocations, so only one thread at a time may shape.
    static const std::unique_ptr<hb_buffer_t, Ends<hb_buffer_destroy>> buffer(hb_buffer_create());
    // Each letter keeps a glyph of its own, for the caret and for letter spacing.
    static const hb_feature_t features[]{{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u}, {HB_TAG('c', 'l', 'i', 'g'), 0, 0, ~0u}};
    hb_buffer_t* const b = buffer.get();
    hb_buffer_clear_contents(b);
    // The whole text is passed along with the range, so that letters next to it can influence the
    // shapes. The clusters therefore count from the start of the text, not from begin.
    hb_buffer_add_utf32(b, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), unsigned(begin), int(end - begin));
    hb_buffer_guess_segment_properties(b);
    // Comes after the guess, which would otherwise set the direction from the script.
    hb_buffer_set_direction(b, HB_DIRECTION_LTR);
    hb_shape(_inner->shaper.get(), b, features, std::size(features));

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(b, &count);
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(b, &count);
    const float unit = _inner->unit;
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, float(places[i].x_advance) * unit, float(places[i].x_offset) * unit,
                          float(places[i].y_offset) * unit});
}

Font::Raster Font::draw(uint32_t glyph, float width, float height, float shift) const
{
    Raster raster;
    const FT_Face face = _inner->face.get();
    // FreeType counts in 64ths of a pixel: 20.5 becomes 1312. A size that rounds to 0 gives an
    // empty raster.
    const FT_F26Dot6 w = std::lround(width * 64), h = std::lround(height * 64);
    if (!face || w <= 0 || h <= 0) return raster;
    // Fonts made of bitmaps alone, as many with coloured glyphs are. The last of their sizes is
    // loaded and scaled: a glyph 136 pixels wide at 109 pixels per em, wanted at 20, becomes 136 *
    // 20 / 109, rounded to 25.
    if (FT_HAS_FIXED_SIZES(face) && !FT_IS_SCALABLE(face)) {
        FT_Select_Size(face, face->num_fixed_sizes - 1);
        if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) || face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return raster;
        const FT_Bitmap& bitmap = face->glyph->bitmap;
        const float em = float(face->size->metrics.x_ppem), x = width / em, y = height / em;
        raster.width = std::max(1, int(std::lround(float(bitmap.width) * x)));
        raster.height = std::max(1, int(std::lround(float(bitmap.rows) * y)));
        // A bitmap can move by whole pixels only, so the shift is rounded together with the
        // position.
        raster.left = int(std::lround(float(face->glyph->bitmap_left) * x + shift));
        raster.top = int(std::lround(float(face->glyph->bitmap_top) * y));
        raster.coloured = true;
        raster.pixels = shrink(bitmap, raster.width, raster.height);
        return raster;
    }
    if (w != _inner->width || h != _inner->height) {
        // At 72 dots per inch a point is a pixel, so the size is passed in pixels.
        FT_Set_Char_Size(face, w, h, 72, 72);
        _inner->width = w;
        _inner->height = h;
    }
    // Light hinting sharpens the horizontal strokes and leaves the widths alone.
    if (FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) || face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return raster;
    // Moves the outline before it is rendered, so that a fraction of a pixel shows in the
    // smoothing: 0.25 is 16 of 64 units.
    if (shift) FT_Outline_Translate(&face->glyph->outline, std::lround(shift * 64), 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL)) return raster;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    raster.width = int(bitmap.width);
    raster.height = int(bitmap.rows);
    raster.left = face->glyph->bitmap_left;
    raster.top = face->glyph->bitmap_top;
    raster.pixels.reserve(size_t(bitmap.width) * bitmap.rows);
    for (int y = 0; y < raster.height; ++y) {
        // Rows in FreeType's bitmap may be padded. Copying the width alone packs them tightly,
        // with one byte of coverage per pixel where a coloured raster has four.
        const uint8_t* const row = bitmap.buffer + y * bitmap.pitch;
        raster.pixels.insert(raster.pixels.end(), row, row + bitmap.width);
    }
    return raster;
}

}
