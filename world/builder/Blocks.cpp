#include "Blocks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>

namespace world
{

namespace
{
using Rgb = std::array<int, 3>;
using Square = std::array<Rgb, 16>; // column by column, as the format counts them

constexpr int STEPS[8][2] = {{2, 8}, {5, 17}, {9, 29}, {13, 42}, {18, 60}, {24, 80}, {33, 106}, {47, 183}};

int distance(const Rgb& a, const Rgb& b)
{
    const int r = a[0] - b[0], g = a[1] - b[1], k = a[2] - b[2];
    return 3 * r * r + 6 * g * g + k * k; // green counts most, as for the eye
}

int clamped(int v)
{
    return std::clamp(v, 0, 255);
}

int widened(int v, int bits)
{
    return bits == 4 ? v * 17 : bits == 5 ? v << 3 | v >> 2 : bits == 6 ? v << 2 | v >> 4 : v << 1 | v >> 6;
}

int narrowed(int v, int bits)
{
    return (v * ((1 << bits) - 1) + 127) / 255;
}

struct Block {
    uint64_t bits = 0;
    int error = 1 << 30;
};

// One half of a block: a base colour, lighter and darker steps of it, and for each pixel the step that fits best.
struct Half {
    int table = 0, error = 1 << 30;
    uint32_t steps = 0; // two bits a pixel: whether the step is darker in the upper 16 bits, its size in the lower
};

Half fit(const Square& pixels, const std::array<int, 8>& members, const Rgb& base)
{
    Half best;
    for (int table = 0; table < 8; ++table) {
        Half now;
        now.table = table, now.error = 0;
        for (const int at : members) {
            int nearest = 1 << 30, step = 0;
            for (int n = 0; n < 4; ++n) {
                const int by = (n & 2 ? -1 : 1) * STEPS[table][n & 1];
                const int off = distance(pixels[at], {clamped(base[0] + by), clamped(base[1] + by), clamped(base[2] + by)});
                if (off < nearest) nearest = off, step = n;
            }
            now.error += nearest;
            now.steps |= uint32_t(step >> 1) << (16 + at) | uint32_t(step & 1) << at;
            if (now.error >= best.error) break;
        }
        if (now.error < best.error) best = now;
    }
    return best;
}

Rgb mean(const Square& pixels, const std::array<int, 8>& members)
{
    Rgb sum{};
    for (const int at : members) {
        for (int k = 0; k < 3; ++k) sum[k] += pixels[at][k];
    }
    return {(sum[0] + 4) / 8, (sum[1] + 4) / 8, (sum[2] + 4) / 8};
}

Block halves(const Square& pixels, bool flipped)
{
    std::array<int, 8> first{}, second{};
    int a = 0, b = 0;
    for (int at = 0; at < 16; ++at) {
        const int x = at / 4, y = at % 4;
        ((flipped ? y : x) < 2 ? first[a++] : second[b++]) = at;
    }
    const Rgb means[] = {mean(pixels, first), mean(pixels, second)};
    Block best;
    const auto offer = [&](const Rgb& one, const Rgb& two, uint64_t colours, int bits) {
        const auto wide = [&](const Rgb& k) { return Rgb{widened(k[0], bits), widened(k[1], bits), widened(k[2], bits)}; };
        const Half h = fit(pixels, first, wide(one)), g = fit(pixels, second, wide(two));
        if (h.error + g.error >= best.error) return;
        best.error = h.error + g.error;
        best.bits = colours | uint64_t(h.table) << 37 | uint64_t(g.table) << 34 | uint64_t(flipped) << 32 | h.steps | g.steps;
    };
    Rgb one, two, step;
    bool near = true;
    for (int k = 0; k < 3; ++k) {
        one[k] = narrowed(means[0][k], 5), two[k] = narrowed(means[1][k], 5);
        step[k] = two[k] - one[k];
        near = near && step[k] >= -4 && step[k] <= 3;
    }
    if (near) {
        uint64_t colours = uint64_t(1) << 33;
        for (int k = 0; k < 3; ++k) colours |= uint64_t(one[k]) << (59 - 8 * k) | uint64_t(step[k] & 7) << (56 - 8 * k);
        offer(one, two, colours, 5);
    } else {
        uint64_t colours = 0;
        for (int k = 0; k < 3; ++k) {
            one[k] = narrowed(means[0][k], 4), two[k] = narrowed(means[1][k], 4);
            colours |= uint64_t(one[k]) << (60 - 8 * k) | uint64_t(two[k]) << (56 - 8 * k);
        }
        offer(one, two, colours, 4);
    }
    return best;
}

// The format's planar mode: the colours of the first pixel, of the one 4 to the right and of the one 4 below, with gradients between them.
// This keeps skies smooth.
Block plane(const Square& pixels)
{
    int corners[3][3]; // origin, right, down; red, green, blue
    Rgb wide[3];
    for (int k = 0; k < 3; ++k) {
        // Least squares over the 4 by 4 grid.
        double sum = 0, byX = 0, byY = 0;
        for (int at = 0; at < 16; ++at) {
            const double v = pixels[at][k];
            sum += v, byX += v * (at / 4 - 1.5), byY += v * (at % 4 - 1.5);
        }
        const double slopeX = byX / 20, slopeY = byY / 20, origin = sum / 16 - 1.5 * (slopeX + slopeY);
        const double ends[] = {origin, origin + 4 * slopeX, origin + 4 * slopeY};
        const int bits = k == 1 ? 7 : 6;
        for (int n = 0; n < 3; ++n) {
            corners[n][k] = narrowed(clamped(int(std::lround(ends[n]))), bits);
            wide[n][k] = widened(corners[n][k], bits);
        }
    }
    Block block;
    block.error = 0;
    for (int at = 0; at < 16; ++at) {
        Rgb shown;
        for (int k = 0; k < 3; ++k) {
            shown[k] = clamped((at / 4 * (wide[1][k] - wide[0][k]) + at % 4 * (wide[2][k] - wide[0][k]) + 4 * wide[0][k] + 2) >> 2);
        }
        block.error += distance(pixels[at], shown);
    }
    const auto [ro, go, bo] = std::array{corners[0][0], corners[0][1], corners[0][2]};
    const auto [rh, gh, bh] = std::array{corners[1][0], corners[1][1], corners[1][2]};
    const auto [rv, gv, bv] = std::array{corners[2][0], corners[2][1], corners[2][2]};
    const auto put = [&](int value, int at) { block.bits |= uint64_t(value) << at; };
    put(ro, 57), put(go >> 6, 56), put(go & 63, 49), put(bo >> 5, 48), put(bo >> 3 & 3, 43), put(bo & 7, 39);
    put(rh >> 1, 34), put(1, 33), put(rh & 1, 32), put(gh, 25), put(bh, 19), put(rv, 13), put(gv, 6), put(bv, 0);
    // A decoder recognises the planar mode by a blue that leaves its range while red and green stay in theirs.
    const auto sum = [&](int at) {
        const int base = int(block.bits >> (at + 3) & 31), step = int(block.bits >> at & 7);
        return base + (step > 3 ? step - 8 : step);
    };
    if (sum(56) < 0) put(1, 63);
    if (sum(48) < 0) put(1, 55);
    const int upper = int(block.bits >> 43 & 3), lower = int(block.bits >> 40 & 3); // bits of blue that carry colour
    // The free bits take blue above its range, or else below it.
    if (upper + lower >= 4) {
        block.bits |= uint64_t(7) << 45;
    } else {
        block.bits |= uint64_t(1) << 42;
    }
    return block;
}
}

engine::Bitmap etc2(const engine::Bitmap& picture)
{
    engine::Bitmap out{picture.width, picture.height, {}, engine::PixelFormat::ETC2};
    out.pixels.reserve(picture.pixels.size() / 8);
    for (int y = 0; y < picture.height; y += 4) {
        for (int x = 0; x < picture.width; x += 4) {
            Square pixels;
            for (int at = 0; at < 16; ++at) {
                const uint8_t* p = &picture.pixels[(size_t(y + at % 4) * size_t(picture.width) + size_t(x + at / 4)) * 4];
                pixels[size_t(at)] = {p[0], p[1], p[2]};
            }
            Block best = plane(pixels);
            if (best.error > 64) { // else no eye sees the difference
                for (const bool flipped : {false, true}) {
                    const Block other = halves(pixels, flipped);
                    if (other.error < best.error) best = other;
                }
            }
            for (int shift = 56; shift >= 0; shift -= 8) out.pixels.push_back(uint8_t(best.bits >> shift));
        }
    }
    return out;
}

}
