/*
 * Decodes image files to bitmaps and encodes bitmaps as PNG. readImage() sends texture containers
 * to readAtf() and the rest through SDL_image, where the claimed size and the number of scans are
 * checked before the costly decoding. Errors travel as exceptions up to readImage(), which logs
 * them and returns an empty bitmap. Bitmaps from PNG and JPEG have their colours multiplied by
 * opacity; writePng() undoes that on a copy.
 */
#include "engine/display/ImageFile.h"

#include "engine/base/Log.h"
#include "engine/display/Atf.h"

#include <SDL_image.h>

namespace engine
{

namespace
{

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

}

static constexpr int LARGEST = 4096; // pixels a side; every phone's GPU takes that

void premultiplyAlpha(Bitmap& bitmap)
{
    // Takes four bytes per pixel with opacity last, so block formats must not come here. Adding
    // 127 rounds to the nearest: 200 at opacity 128 becomes 100.
    for (size_t i = 0; i + 3 < bitmap.pixels.size(); i += 4)
        if (const unsigned alpha = bitmap.pixels[i + 3]; alpha != 255)
            for (size_t c = i; c < i + 3; ++c) bitmap.pixels[c] = uint8_t((bitmap.pixels[c] * alpha + 127) / 255);
}

std::vector<uint8_t> unpremultiplied(const Bitmap& bitmap)
{
    std::vector<uint8_t> pixels = bitmap.pixels;
    // Rounding has lost some precision: 100 at opacity 128 returns as 199, though it may have been
    // 200. Opacity 0 is skipped, as it would divide by zero, and the minimum catches colours
    // brighter than their opacity allows.
    for (size_t i = 0; i + 3 < pixels.size(); i += 4)
        if (const unsigned alpha = pixels[i + 3]; alpha && alpha != 255)
            for (size_t c = i; c < i + 3; ++c) pixels[c] = uint8_t(std::min(255u, (pixels[c] * 255u + alpha / 2) / alpha));
    return pixels;
}

// A surface that shares these pixels: they must outlive it.
static Surface surface(std::vector<uint8_t>& pixels, int width, int height)
{
    return {SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface};
}

// The longer side that the file claims, known before the library makes room for the pixels: a small file can ask for gigabytes.
static size_t claimedSide(std::span<const uint8_t> file, bool png)
{
    // Reads a big-endian number; bytes past the end of the file count as 0.
    const auto number = [file](size_t at, size_t bytes) {
        size_t n = 0;
        for (size_t i = at; i < at + bytes; ++i) n = n << 8 | (i < file.size() ? file[i] : 0);
        return n;
    };
    // A PNG has its width at byte 16 and its height at 20, after the signature and the head of the
    // first chunk.
    if (png) return std::max(number(16, 4), number(20, 4));
    // Walks the JPEG segments from behind the two bytes of the start marker. A segment's length
    // includes its own two bytes but not the marker, hence the 2 added.
    for (size_t at = 2; at + 9 <= file.size(); at += 2 + number(at + 2, 2)) {
        while (at + 9 < file.size() && file[at + 1] == 0xff) ++at; // markers may be padded
        const uint8_t marker = file[at + 1];
        // C4, C8 and CC lie in the same range but mark tables or are reserved, so they hold no
        // size.
        if (marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc) // start of frame: the size follows
            return std::max(number(at + 5, 2), number(at + 7, 2));
    }
    return 0;
}

// Each scan goes over all pixels, and needs no more than ten bytes.
static bool hasManyScans(std::span<const uint8_t> jpeg)
{
    static constexpr int MOST = 100; // usual files have ten
    int scans = 0;
    // Compressed data puts a 0 after each FF byte of its own, so FF DA there is a real start of a
    // scan.
    for (size_t i = 1; i < jpeg.size(); ++i) scans += jpeg[i - 1] == 0xff && jpeg[i] == 0xda;
    return scans > MOST;
}

static Bitmap readPngOrJpeg(std::span<const uint8_t> file)
{
    static const int ready [[maybe_unused]] = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); // once, whichever thread comes first
    // Reads straight from `file` without a copy. The checks for PNG and JPEG put the position
    // back, so the loader starts at the beginning.
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> from(SDL_RWFromConstMem(file.data(), int(file.size())), SDL_RWclose);
    const bool png = from && IMG_isPNG(from.get());
    if (!png && !(from && IMG_isJPG(from.get()))) throw std::runtime_error("it is neither PNG nor JPEG nor a texture container");
    if (claimedSide(file, png) > size_t(LARGEST)) throw std::runtime_error("it is too large");
    if (!png && hasManyScans(file)) throw std::runtime_error("it has too many scans");
    const Surface read(png ? IMG_LoadPNG_RW(from.get()) : IMG_LoadJPG_RW(from.get()), SDL_FreeSurface);
    if (!read) throw std::runtime_error(SDL_GetError());
    if (read->w <= 0 || read->h <= 0 || read->w > LARGEST || read->h > LARGEST)
        throw std::runtime_error(text("a size of ", read->w, "x", read->h));
    // With both sides at most 4096, the product fits an int, and the pixels take at most 64 MiB.
    Bitmap b{read->w, read->h, std::vector<uint8_t>(size_t(read->w * read->h) * 4)};
    const Surface target = surface(b.pixels, b.width, b.height);
    // Otherwise a picture with opacity would be blended onto the empty target instead of being
    // copied with its opacity. The blit also converts whatever pixel layout the loader chose.
    SDL_SetSurfaceBlendMode(read.get(), SDL_BLENDMODE_NONE);
    if (!target || SDL_BlitSurface(read.get(), nullptr, target.get(), nullptr)) throw std::runtime_error(SDL_GetError());
    premultiplyAlpha(b);
    return b;
}

Bitmap readImage(std::span<const uint8_t> file, std::string_view name)
{
    try {
        return isAtf(file) ? readAtf(file) : readPngOrJpeg(file);
    } catch (const std::exception& e) {
        Log::error("image ", name, " cannot be read: ", e.what());
        return {};
    }
}

std::vector<uint8_t> writePng(const Bitmap& bitmap)
{
    std::vector<uint8_t> pixels = unpremultiplied(bitmap);
    const Surface s = surface(pixels, bitmap.width, bitmap.height);
    // A memory stream of SDL cannot grow, so the room must suffice from the start: 100x100 pixels
    // get 40000 + 5000 + 4096 bytes.
    std::vector<uint8_t> file(pixels.size() + pixels.size() / 8 + 4096); // no PNG of ours is larger
    SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
    // The 0 leaves `to` open, as its position is needed afterwards: it is the length of the PNG.
    if (!s || IMG_SavePNG_RW(s.get(), to, 0)) {
        Log::error("image: cannot write a PNG: ", SDL_GetError());
        file.clear();
    } else {
        file.resize(size_t(SDL_RWtell(to)));
    }
    SDL_RWclose(to);
    return file;
}

}
