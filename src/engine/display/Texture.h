#pragma once
#include "engine/display/Geometry.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

// How pixels are stored. RGBA: 8 bits each, colours already multiplied by the opacity. ALPHA: 8 bits of opacity, in white.
// The others are blocks of 4 by 4 pixels that the GPU unpacks as it draws; their colours are not multiplied.
enum class PixelFormat { RGBA, ALPHA, DXT1, DXT5, PVRTC, PVRTC_ALPHA, ETC2, ETC2_ALPHA };

// Pixels in memory, ready for the GPU. Empty if they could not be read.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels; // rows from the top
    PixelFormat format = PixelFormat::RGBA;

    bool empty() const { return pixels.empty(); }
};

class GpuTexture;

// A region of a GPU texture, or all of it. Holders share it; the GPU's memory is freed with the last of them.
class Texture
{
public:
    std::shared_ptr<GpuTexture> gpuTexture;
    Rect region;                 // in the GPU texture's pixels, as stored
    bool turned = false;         // stored rotated by 90 degrees, clockwise
    Point offset;                // of the stored part within the whole, whose transparent rim was cut off
    float width = 0, height = 0; // of the whole
    std::string name;

    // A bitmap as one texture; null for an empty one. See GpuTexture about `reload`.
    static std::shared_ptr<const Texture> from(Bitmap bitmap, std::function<Bitmap()> reload = {});
    static std::shared_ptr<const Texture> from(std::shared_ptr<GpuTexture> gpuTexture);

    // A part of this texture, such as one frame of an animation. `part` is in this texture's pixels.
    std::shared_ptr<const Texture> part(const Rect& part) const;
};
using TexturePtr = std::shared_ptr<const Texture>;

}
