#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace engine
{

// JPEG XR, which texture containers hold. Pixels are red, green, blue and opacity here, colours not multiplied by it.
std::vector<uint8_t> readJpegXr(std::span<const uint8_t> file, int width, int height);    // throws where the file is another or broken
std::vector<uint8_t> writeJpegXr(std::span<const uint8_t> pixels, int width, int height); // without loss

// The decoder itself, which runs wild on some damaged files: readJpegXr() keeps it apart. Throws like that.
void decodeJpegXr(std::span<const uint8_t> file, int width, int height, uint8_t* pixels);

}
