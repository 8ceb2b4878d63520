#pragma once
#include "engine/display/Geometry.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

// Pixels in memory, ready for the GPU: eight bits each of red, green, blue and opacity, colours already multiplied by it.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels; // rows from the top, 4 bytes a pixel
};

class Picture;

// A picture on the GPU, or a named part of one. Holders share it; the GPU's memory is freed with the last of them.
class Texture
{
public:
    std::shared_ptr<Picture> picture;
    Rect region;                 // in the picture's pixels, as stored
    bool turned = false;         // stored a quarter clockwise
    Point offset;                // of the stored part within the whole, whose transparent rim was cut off
    float width = 0, height = 0; // of the whole
    std::string name;

    // The part of this texture, for frames of an animation and the like; in this texture's pixels.
    std::shared_ptr<const Texture> part(const Rect& part) const;
};
using TexturePtr = std::shared_ptr<const Texture>;

}
