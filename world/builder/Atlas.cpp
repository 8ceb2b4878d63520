#include "Atlas.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <numeric>
#include <stdexcept>

namespace world
{

Pixels drawn(const Recipe& recipe)
{
    Pen pen(recipe.width, recipe.height);
    try {
        draw(pen, recipe);
    } catch (const std::exception& e) {
        throw std::runtime_error(recipe.index + ": " + e.what());
    }
    cairo_surface_flush(pen.surface);
    Pixels out{recipe.width, recipe.height, std::vector<uint8_t>(size_t(recipe.width) * recipe.height * 4)};
    const uint8_t* const from = cairo_image_surface_get_data(pen.surface);
    const int stride = cairo_image_surface_get_stride(pen.surface);
    for (int y = 0; y < out.height; ++y) {
        for (int x = 0; x < out.width; ++x) {
            const uint8_t* s = from + size_t(y) * stride + size_t(x) * 4; // blue, green, red, opacity on this kind of machine
            uint8_t* d = out.at(x, y);
            const int a = s[3];
            for (int k = 0; k < 3; ++k) d[k] = a ? uint8_t(std::min(255, (s[k] * 255 + a / 2) / a)) : 0;
            d[3] = uint8_t(a);
        }
    }
    return out;
}

void writePng(const Pixels& picture, const std::string& file)
{
    cairo_surface_t* s = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height);
    uint8_t* const to = cairo_image_surface_get_data(s);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t* p = picture.at(x, y);
            uint8_t* d = to + size_t(y) * cairo_image_surface_get_stride(s) + size_t(x) * 4;
            for (int k = 0; k < 3; ++k) d[k] = uint8_t((p[k] * p[3] + 127) / 255);
            d[3] = p[3];
        }
    }
    cairo_surface_mark_dirty(s);
    const cairo_status_t status = cairo_surface_write_to_png(s, file.c_str());
    cairo_surface_destroy(s);
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error("cannot write " + file);
}

namespace
{
constexpr int GAP = 3; // between pictures; their outermost pixels are repeated in it, so that stretched edges stay firm

struct Place {
    int x, y;
};

// Rows of falling height. Gives the height that was needed, or nothing that fits.
bool place(const std::vector<Recipe>& recipes, const std::vector<size_t>& order, int width, int height, std::vector<Place>& places)
{
    int x = 0, y = 0, row = 0;
    for (const size_t n : order) {
        const Recipe& r = recipes[n];
        if (r.width > width) return false;
        if (x + r.width > width) x = 0, y += row + GAP, row = 0;
        row = std::max(row, r.height);
        if (y + row > height) return false;
        places[n] = {x, y};
        x += r.width + GAP;
    }
    return true;
}

void copy(const Pixels& from, Pixels& to, Place at)
{
    for (int y = -1; y <= from.height; ++y) {
        for (int x = -1; x <= from.width; ++x) {
            const int tx = at.x + x, ty = at.y + y;
            if (tx < 0 || ty < 0 || tx >= to.width || ty >= to.height) continue;
            std::memcpy(to.at(tx, ty), from.at(std::clamp(x, 0, from.width - 1), std::clamp(y, 0, from.height - 1)), 4);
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
    for (int bits = 8; width == 0; ++bits) { // the smallest area first, and of the same area the squarest
        if (bits > 22) throw std::runtime_error(folder + "/" + file + ": the pictures do not fit on one texture");
        for (int w = bits - bits / 2; w <= std::min(bits - 2, 11); ++w) {
            if (bits - w <= 11 && place(recipes, order, 1 << w, 1 << (bits - w), places)) {
                width = 1 << w, height = 1 << (bits - w);
                break;
            }
        }
    }
    Atlas atlas{{width, height, std::vector<uint8_t>(size_t(width) * height * 4)}, {}};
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
