/*
 * Draws every recipe with cairo, copies the results onto one power-of-two texture and writes an
 * XML list of where each one lies. packed first settles all positions from the recipes' sizes
 * alone, and only then draws the pictures one by one through drawn. Positions are stored by recipe
 * number, so the list keeps the recipes' order although placing goes by height.
 */
#include "Atlas.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <numeric>
#include <stdexcept>

namespace world
{

engine::Bitmap drawn(const Recipe& recipe)
{
    Pen pen(recipe.width, recipe.height);
    try {
        draw(pen, recipe);
    } catch (const std::exception& e) {
        throw std::runtime_error(recipe.index + ": " + e.what());
    }
    // Cairo may hold back drawing, so it has to be flushed before its pixels are read directly.
    cairo_surface_flush(pen.surface);
    engine::Bitmap out{recipe.width, recipe.height, std::vector<uint8_t>(size_t(recipe.width) * size_t(recipe.height) * 4)};
    const int stride = cairo_image_surface_get_stride(pen.surface);
    uint8_t* to = out.pixels.data();
    for (int y = 0; y < out.height; ++y) {
        const uint8_t* from = cairo_image_surface_get_data(pen.surface) + size_t(y) * size_t(stride);
        for (int x = 0; x < out.width; ++x, from += 4, to += 4) { // blue first, as cairo has it on little-endian machines
            to[0] = from[2], to[1] = from[1], to[2] = from[0], to[3] = from[3];
        }
    }
    return out;
}

namespace
{
constexpr int GAP = 3; // pixels between pictures; edge pixels are repeated there, so that scaling doesn't blur the edges

struct Place {
    int x, y;
};

// Places the pictures side by side in rows, in this order (the tallest first). False if they don't fit.
bool place(const std::vector<Recipe>& recipes, const std::vector<size_t>& order, int width, int height, std::vector<Place>& places)
{
    int x = 0, y = 0, row = 0;
    for (const size_t n : order) {
        const Recipe& r = recipes[n];
        if (r.width > width) return false;
        // A picture that would cross the right edge starts a new row below the tallest of this
        // one: at width 64, a second picture 40 wide would start at 43 and end at 83, so it goes
        // to x 0.
        if (x + r.width > width) x = 0, y += row + GAP, row = 0;
        row = std::max(row, r.height);
        if (y + row > height) return false;
        places[n] = {x, y};
        x += r.width + GAP;
    }
    return true;
}

void copy(const engine::Bitmap& from, engine::Bitmap& to, Place at)
{
    // Runs one pixel beyond each side, where the clamp picks the nearest edge pixel; neighbours 3
    // apart each take one, and one stays clear.
    for (int y = -1; y <= from.height; ++y) {
        for (int x = -1; x <= from.width; ++x) {
            const int tx = at.x + x, ty = at.y + y;
            if (tx < 0 || ty < 0 || tx >= to.width || ty >= to.height) continue;
            const int fx = std::clamp(x, 0, from.width - 1), fy = std::clamp(y, 0, from.height - 1);
            std::memcpy(&to.pixels[size_t(ty * to.width + tx) * 4], &from.pixels[size_t(fy * from.width + fx) * 4], 4);
        }
    }
}
}

Atlas packed(const std::vector<Recipe>& recipes, const std::string& folder, const std::string& file)
{
    std::vector<size_t> order(recipes.size());
    std::iota(order.begin(), order.end(), size_t(0));
    std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) { return recipes[a].height > recipes[b].height; });
    std::vector<Place> places(recipes.size());
    int width = 0, height = 0;
    // bits is the logarithm of the area: 8 tries 16 by 16, 32 by 8 and 64 by 4 before 9 doubles
    // the area. No side passes 2048, so 22 leaves just 2048 by 2048.
    for (int bits = 8; width == 0; ++bits) { // the smallest area first, and of the same area the squarest
        if (bits > 22) throw std::runtime_error(folder + "/" + file + ": the pictures do not fit on one texture");
        for (int w = bits - bits / 2; w <= std::min(bits - 2, 11); ++w) {
            if (bits - w <= 11 && place(recipes, order, 1 << w, 1 << (bits - w), places)) {
                width = 1 << w, height = 1 << (bits - w);
                break;
            }
        }
    }
    Atlas atlas{{width, height, std::vector<uint8_t>(size_t(width) * size_t(height) * 4)}, {}};
    atlas.description = "<TextureAtlas imagePath=\"" + file + "\" path=\"" + folder + "\">\n";
    for (size_t n = 0; n < recipes.size(); ++n) {
        const Recipe& r = recipes[n];
        copy(drawn(r), atlas.texture, places[n]);
        atlas.description += "  <SubTexture name=\"" + r.index + "\" x=\"" + std::to_string(places[n].x) + "\" y=\"" +
                             std::to_string(places[n].y) + "\" width=\"" + std::to_string(r.width) + "\" height=\"" +
                             std::to_string(r.height) + "\"/>\n";
    }
    atlas.description += "</TextureAtlas>\n";
    return atlas;
}

}
