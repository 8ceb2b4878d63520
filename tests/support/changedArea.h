#pragma once
#include "engine/display/ImageFile.h"

#include <cstring>

// The smallest rectangle around all pixels in which two screenshots differ.
inline engine::Rect changedArea(const engine::Bitmap& before, const engine::Bitmap& now)
{
    engine::Rect changed;
    for (int y = 0; y < now.height; ++y)
        for (int x = 0; x < now.width; ++x) {
            const size_t pixel = size_t(y * now.width + x) * 4;
            if (std::memcmp(&now.pixels[pixel], &before.pixels[pixel], 4)) changed = changed.join({float(x), float(y), 1, 1});
        }
    return changed;
}
