#pragma once
#include "engine/display/GpuTexture.h"

namespace engine
{

// The texture container "ATF" holds one image: as JPEG XR, or as compressed blocks in several formats, of which readAtf() takes the first
// that the GPU supports. The stored colours are not premultiplied.
bool isAtf(std::span<const uint8_t> file);
Bitmap readAtf(std::span<const uint8_t> file, bool (*knows)(PixelFormat) = GpuFormats::knows); // throws, saying why it is refused

// Both sides must be powers of two.
std::vector<uint8_t> writeAtf(const Bitmap& bitmap); // JPEG XR, without loss
// One image as blocks of several formats, each at most once. Either all formats have opacity, or none.
std::vector<uint8_t> writeAtf(std::span<const Bitmap> blocks);

}
