/*
 * Turns the bytes of an image file into a Bitmap of premultiplied RGBA pixels, and such a Bitmap
 * back into the bytes of a PNG. PNG keeps colours that are not multiplied by the opacity, so
 * reading multiplies and writing divides. On failure both log the reason and return something
 * empty.
 */
#include "engine/display/PictureFile.h"

#include "engine/base/Log.h"

#include <SDL_image.h>

namespace engine
{

namespace
{

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

}

static constexpr int LARGEST = 4096; // what every phone's GPU takes

Bitmap readPicture(std::span<const uint8_t> file, std::string_view name)
{
    const auto refuse = [name](const auto&... why) {
        Log::error("picture ", name, ": ", why...);
        return Bitmap{};
    };
    Surface read(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1), SDL_FreeSurface);
    if (!read) return refuse(SDL_GetError());
    // The upper limit also keeps the int product of the sides small below: at most 4096 * 4096 =
    // 16777216.
    if (read->w <= 0 || read->h <= 0 || read->w > LARGEST || read->h > LARGEST) return refuse("a size of ", read->w, "x", read->h);
    const Surface s(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!s) return refuse(SDL_GetError());
    Bitmap b{s->w, s->h, std::vector<uint8_t>(size_t(s->w * s->h) * 4)};
    // SDL may pad the rows of its surface, hence its pitch; the bitmap's rows follow each other
    // without gaps.
    SDL_PremultiplyAlpha(s->w, s->h, SDL_PIXELFORMAT_RGBA32, s->pixels, s->pitch, SDL_PIXELFORMAT_RGBA32, b.pixels.data(), s->w * 4);
    return b;
}

std::vector<uint8_t> writePng(const Bitmap& bitmap)
{
    std::vector<uint8_t> pixels = bitmap.pixels;
    // Divides by the opacity, rounding to nearest: 64 at alpha 128 gives (64 * 255 + 64) / 128 =
    // 128. Alpha 0 would divide by zero, and 255 changes nothing.
    for (size_t i = 0; i + 3 < pixels.size(); i += 4)
        if (const unsigned alpha = pixels[i + 3]; alpha && alpha != 255)
            for (size_t c = i; c < i + 3; ++c) pixels[c] = uint8_t(std::min(255u, (pixels[c] * 255u + alpha / 2) / alpha));
    // The surface borrows `pixels` and does not copy them, so they must outlive it.
    const Surface s(
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), bitmap.width, bitmap.height, 32, bitmap.width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    std::vector<uint8_t> file(pixels.size() + pixels.size() / 8 + 4096); // no PNG of ours is larger
    SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
    if (!s || IMG_SavePNG_RW(s.get(), to, 0)) {
        Log::error("picture: cannot write a PNG: ", SDL_GetError());
        file.clear();
    } else {
        file.resize(size_t(SDL_RWtell(to)));
    }
    SDL_RWclose(to);
    return file;
}

}
