/*
 * Compresses a drawn picture with world::etc2(), shows it on an offscreen stage and measures how
 * far the pixels that come back differ from it.
 */
#include "engine/OffscreenStage.h"

#include "builder/Blocks.h"

#include "engine/display/Image.h"

#include <cmath>

using namespace engine;

using BlocksTest = OffscreenStage;

// A soft sky, a firm edge and fine lines: the GPU must show them nearly as they were.
TEST_F(BlocksTest, ShowAsTheyWereDrawn)
{
    Bitmap drawn{256, 256, {}};
    for (int y = 0; y < 256; ++y)
        for (int x = 0; x < 256; ++x) {
            // The edge fills the lower right corner from 129 on; the lines darken each 16th column
            // of the top 64 rows to half.
            const bool edge = x > 128 && y > 128, line = y < 64 && x % 16 == 0;
            const int sky[] = {30 + y / 3, 60 + x / 4, 200 - y / 2};
            for (const int k : sky) drawn.pixels.push_back(uint8_t(edge ? 240 : line ? k / 2 : k));
            drawn.pixels.push_back(255);
        }
    stage.make<Image>(Texture::from(world::etc2(drawn)));
    const Bitmap shown = bitmap();
    double all = 0, sky = 0;
    int worstSky = 0;
    for (int y = 0; y < 256; ++y)
        for (int x = 0; x < 256; ++x)
            for (int k = 0; k < 3; ++k) {
                const int off =
                    std::abs(shown.pixels[size_t(y * shown.width + x) * 4 + size_t(k)] - drawn.pixels[size_t(y * 256 + x) * 4 + size_t(k)]);
                all += off * off;
                // This part holds neither edge nor lines: 192 rows by 128 columns, the count that
                // the mean below divides by.
                if (y >= 64 && x < 128) sky += off * off, worstSky = std::max(worstSky, off);
            }
    EXPECT_LE(worstSky, 3);
    EXPECT_LT(std::sqrt(sky / (192 * 128 * 3)), 1.2);
    EXPECT_LT(std::sqrt(all / (256 * 256 * 3)), 6);
}
