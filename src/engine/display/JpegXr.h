#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace engine
{

// JPEG XR, which texture containers hold. Pixels are red, green, blue and opacity here, colours not multiplied by it.
std::vector<uint8_t> readJpegXr(std::span<const uint8_t> file, int width, int height);    // throws if the file is broken or of another size
std::vector<uint8_t> writeJpegXr(std::span<const uint8_t> pixels, int width, int height); // without loss

// The decoder itself. Some damaged files crash it, so readJpegXr() runs it in another process if it can. Throws like readJpegXr().
void decodeJpegXr(std::span<const uint8_t> file, int width, int height, uint8_t* pixels);

}
