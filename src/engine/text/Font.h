#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine
{

// One font of the device. Lengths are in parts of the font size.
class Font
{
public:
    struct Glyph {
        uint32_t index;      // within the font; 0 where it has none
        uint32_t character;  // the first of those it stands for, counted in the whole text
        float advance, x, y; // x to the right, y upwards
    };
    // A glyph as drawn: how opaque each pixel is, or for a coloured one a Bitmap's pixels.
    struct Raster {
        int width = 0, height = 0;
        int left = 0, top = 0; // of the first pixel, from the pen to the right and upwards
        bool coloured = false;
        std::vector<uint8_t> pixels;
    };

    static const Font& serif(bool bold); // for nearly everything shown
    // For what the serif font lacks: signs, and little coloured pictures. The serif font where no other has it either.
    static const Font& fallback(char32_t character, bool coloured, bool bold);

    // Adds the glyphs of a part of the text.
    void shape(std::u32string_view text, size_t begin, size_t end, std::vector<Glyph>& glyphs) const;

    // Drawn at a size in pixels, with the pen `shift` of a pixel right of a whole one.
    Raster draw(uint32_t glyph, float width, float height, float shift) const;

    Font(const char* file, int index);
    ~Font();

private:
    struct Inner;
    std::unique_ptr<Inner> _inner;
};

}
