/*
 * Compares screenshots with stored small copies, and measures and resizes what the tests draw. A
 * screenshot is shrunk first, so the stored images stay small and fine differences between fonts
 * are averaged out. The same shrinking serves both for writing a copy and for checking against it.
 */
#include "engine/looks.h"

#include "engine/display/ImageFile.h"
#include "support/readFile.h"

#include <SDL2/SDL_video.h>
#include <gtest/gtest.h>

#include <fstream>

using namespace engine;

static constexpr int SCALE = 8;      // pixels of the screenshot, each way, for one of the copy
static constexpr int TOLERANCE = 24; // of 255; the fonts of Debian 12 and 13 differ by up to 22

// Averages each block of 8 x 8 pixels, channel by channel; 1280 x 720 becomes 160 x 90. Pixels
// beyond the last whole block are left out.
static Bitmap shrunk(const Bitmap& large)
{
    Bitmap small{large.width / SCALE, large.height / SCALE, {}};
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x)
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                // One counter walks the block: i = 10 is row 1, column 2.
                for (int i = 0; i < SCALE * SCALE; ++i)
                    sum += large.pixels[size_t(((y * SCALE + i / SCALE) * large.width + x * SCALE + i % SCALE) * 4 + channel)];
                small.pixels.push_back(uint8_t(sum / (SCALE * SCALE)));
            }
    return small;
}

void expectLook(const Bitmap& screenshot, const std::string& name)
{
    const Bitmap now = shrunk(screenshot);
    const std::string file = "looks/" + name + ".png";
    // The variable only has to exist. The copy is written and nothing is compared.
    if (std::getenv("RENEW")) {
        const std::vector<uint8_t> png = writePng(now);
        std::ofstream(TEST_DATA "/" + file, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
        return;
    }
    const std::string png = readFile(file);
    const Bitmap before = readImage({reinterpret_cast<const uint8_t*>(png.data()), png.size()}, file);
    // Has to stop here if the sizes differ, as the loop uses one index for both.
    ASSERT_EQ(now.pixels.size(), before.pixels.size()) << file;
    // Stops at the first difference and names its place in the full screenshot: with a width of
    // 160, i = 4000 is pixel 1000, column 40 and row 6, so 320,48.
    for (int i = 0; i < int(now.pixels.size()); ++i)
        ASSERT_NEAR(now.pixels[size_t(i)], before.pixels[size_t(i)], TOLERANCE)
            << file << " looks otherwise around " << i / 4 % now.width * SCALE << ',' << i / 4 / now.width * SCALE;
}

Rect drawn(const Bitmap& screenshot)
{
    Rect all;
    for (int i = 0; i < screenshot.width * screenshot.height; ++i) {
        const uint8_t* pixel = &screenshot.pixels[size_t(i) * 4];
        // Alpha doesn't count. A pixel at 5,7 adds the square from 5,7 to 6,8.
        if (pixel[0] || pixel[1] || pixel[2]) all = all.join({float(i % screenshot.width), float(i / screenshot.width), 1, 1});
    }
    return all;
}

SmallerScreen::SmallerScreen(int width, int height)
{
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
}

SmallerScreen::~SmallerScreen()
{
    // Returns to the usual size, not to the one before, so these objects are not for nesting.
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 1280, 720);
}
