#pragma once
#include "engine/display/GpuTexture.h"

namespace engine
{

// The texture container "ATF" holds one image, either as JPEG XR or as compressed blocks for several kinds of GPU, of which the first
// supported format is read. Its colours are not premultiplied.
bool isAtf(std::span<const uint8_t> file);
Bitmap readAtf(std::span<const uint8_t> file, bool (*knows)(PixelFormat) = GpuFormats::knows); // throws, saying why it is refused

// Both sides must be powers of two.
std::vector<uint8_t> writeAtf(const Bitmap& bitmap); // JPEG XR, without loss
// The same picture as blocks of several kinds, each at most once; with or without opacity throughout.
std::vector<uint8_t> writeAtf(std::span<const Bitmap> blocks);

}
