#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace world
{

// Pixels as blue, green, red, opacity; colours not multiplied by the opacity. Rows from the top.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> bytes;

    uint8_t* at(int x, int y) { return &bytes[(size_t(y) * width + x) * 4]; }
    const uint8_t* at(int x, int y) const { return &bytes[(size_t(y) * width + x) * 4]; }
};

// Texture containers. Width and height are powers of two.
std::string losslessTexture(const Pixels& picture); // every pixel as it was, for interface atlases
std::string blockTexture(const Pixels& picture);    // opaque pictures in ETC2 blocks: no decoding before they show

}
