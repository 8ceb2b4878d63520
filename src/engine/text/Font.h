#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine
{

// One font of the device. Lengths of a Glyph are multiples of the font size, those of a Raster are in pixels.
class Font
{
public:
    struct Glyph {
        uint32_t index;      // in the font; 0 if it lacks the character
        uint32_t character;  // index in the whole text of the first character that the glyph stands for
        float advance, x, y; // x, y: where it is drawn, from the pen; y upwards
    };
    // A rasterised glyph: one byte of opacity for each pixel, or a Bitmap's RGBA if it is coloured.
    struct Raster {
        int width = 0, height = 0;
        int left = 0, top = 0; // of the first pixel, from the pen to the right and upwards
        bool coloured = false;
        std::vector<uint8_t> pixels;
    };

    static const Font& serif(bool bold); // for nearly everything shown
    // For characters that the serif font lacks, such as symbols and emoji (`coloured`). The serif font if no other has them either.
    static const Font& fallback(char32_t character, bool coloured, bool bold);

    // Adds the glyphs of a part of the text.
    void shape(std::u32string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) const;

    // Rasterises a glyph at a font size in pixels, moved to the right by `shift`, a part of a pixel.
    Raster draw(uint32_t glyph, float width, float height, float shift) const;

    Font(const char* file, int index);
    ~Font();

private:
    struct Inner;
    std::unique_ptr<Inner> _inner;
};

}
