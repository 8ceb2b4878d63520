/*
 * Builds ETC2 data with opacity from two ETC1 images, block by block. lightOf() decodes a block of
 * the opacity image to 16 values, packed() searches for the EAC block that comes closest to them,
 * and joinEtc() writes it in front of the colour block, which is copied unchanged.
 */
#include "engine/display/Etc2.h"

namespace engine
{

using Block = std::array<int, 16>; // values of 4 by 4 pixels, column by column

// The red channel of an ETC1 block; in a grey image the other channels are equal.
static Block lightOf(const uint8_t* b)
{
    static constexpr int STEPS[8][2]{{2, 8}, {5, 17}, {9, 29}, {13, 42}, {18, 60}, {24, 80}, {33, 106}, {47, 183}};
    const bool differential = b[3] & 2, flipped = b[3] & 1;
    // In differential mode the second base is the first plus a signed 3-bit change: 0xA6 gives 20
    // and 6 - 8 = -2, so 18. from5() then widens 20 to 165 by repeating its top bits.
    const int first = b[0] >> 3, change = (b[0] & 7) - (b[0] & 4 ? 8 : 0), second = first + change;
    const auto from5 = [](int v) { return (v << 3 | v >> 2) & 255; };
    const std::array base{differential ? from5(first) : (b[0] >> 4) * 17, differential ? from5(second) : (b[0] & 15) * 17};
    const std::array steps{STEPS[b[3] >> 5], STEPS[b[3] >> 2 & 7]};
    const unsigned negative = unsigned(b[4] << 8 | b[5]), large = unsigned(b[6] << 8 | b[7]);
    Block light;
    for (size_t i = 0; i < 16; ++i) {
        // Pixel 6 is in column 1, row 2: in the lower half if flipped, otherwise in the left one.
        const size_t half = (flipped ? i % 4 : i / 4) / 2;
        const int step = steps[half][large >> i & 1];
        light[i] = std::clamp(base[half] + (negative >> i & 1 ? -step : step), 0, 255);
    }
    return light;
}

// An EAC block: a base value, a factor, one of 16 rows of steps, and the index in that row for each pixel.
static std::array<uint8_t, 8> packed(const Block& values)
{
    static constexpr int8_t ROWS[16][8]{
        {-3, -6, -9, -15, 2, 5, 8, 14}, {-3, -7, -10, -13, 2, 6, 9, 12}, {-2, -5, -8, -13, 1, 4, 7, 12}, {-2, -4, -6, -13, 1, 3, 5, 12},
        {-3, -6, -8, -12, 2, 5, 7, 11}, {-3, -7, -9, -11, 2, 6, 8, 10},  {-4, -7, -8, -11, 3, 6, 7, 10}, {-3, -5, -8, -11, 2, 4, 7, 10},
        {-2, -6, -8, -10, 1, 5, 7, 9},  {-2, -5, -8, -10, 1, 4, 7, 9},   {-2, -4, -8, -10, 1, 3, 7, 9},  {-2, -5, -7, -10, 1, 4, 6, 9},
        {-3, -4, -7, -10, 2, 3, 6, 9},  {-1, -2, -3, -10, 0, 1, 2, 9},   {-4, -6, -8, -9, 3, 5, 7, 8},   {-3, -5, -7, -9, 2, 4, 6, 8}};
    const auto [low, high] = std::minmax_element(values.begin(), values.end());
    uint64_t best = 0;
    int least = std::numeric_limits<int>::max();
    for (uint64_t r = *low == *high ? 13 : 0; r < 16 && least; ++r) { // row 13 has a step of 0
        const auto& row = ROWS[r];
        // Rounded up so that the row spans all values. For 50 to 150 and row 0, which spans 29,
        // the factor is 128 / 29 = 4. The base becomes (200 + 4) / 2 = 102, which reaches from 42
        // to 158.
        const int factor = std::clamp((*high - *low + row[7] - row[3] - 1) / (row[7] - row[3]), 1, 15);
        const int base = *low == *high ? *low : std::clamp((*low + *high - (row[3] + row[7]) * factor) / 2, 0, 255);
        uint64_t block = uint64_t(base) << 56 | uint64_t(factor) << 52 | r << 48;
        int error = 0;
        for (size_t i = 0; i < 16 && error < least; ++i) {
            int nearest = std::numeric_limits<int>::max();
            uint64_t place = 0;
            for (uint64_t p = 0; p < 8; ++p) {
                const int off = std::abs(std::clamp(base + row[p] * factor, 0, 255) - values[i]);
                if (off < nearest) {
                    nearest = off;
                    place = p;
                }
            }
            error += nearest * nearest;
            // Three bits a pixel, the first in bits 45 to 47 and the last in bits 0 to 2, in the
            // column order of Block.
            block |= place << (45 - 3 * i);
        }
        // A row given up early has an error of at least `least`, so its unfinished block is never
        // kept.
        if (error < least) {
            least = error;
            best = block;
        }
    }
    std::array<uint8_t, 8> bytes;
    for (size_t i = 0; i < 8; ++i) bytes[i] = uint8_t(best >> (56 - 8 * i));
    return bytes;
}

std::vector<uint8_t> joinEtc(std::span<const uint8_t> colours, std::span<const uint8_t> opacity)
{
    std::vector<uint8_t> joined;
    joined.reserve(colours.size() * 2);
    // Stops at the shorter input and drops an incomplete last block.
    for (size_t at = 0; at + 8 <= std::min(colours.size(), opacity.size()); at += 8) {
        const auto alpha = packed(lightOf(&opacity[at]));
        joined.insert(joined.end(), alpha.begin(), alpha.end());
        joined.insert(joined.end(), &colours[at], &colours[at] + 8);
    }
    return joined;
}

}
