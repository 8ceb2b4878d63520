#pragma once
#include "engine/display/Texture.h"

namespace engine
{

// Reads a PNG, a JPEG or a texture container. Works on any thread. A file that cannot be read gives an empty bitmap, and one
// log line with its name.
Bitmap readImage(std::span<const uint8_t> file, std::string_view name);

std::vector<uint8_t> writePng(const Bitmap& bitmap);

// Multiply the colours by their opacity, and undo that.
void premultiplyAlpha(Bitmap& bitmap);
std::vector<uint8_t> unpremultiplied(const Bitmap& bitmap);

}
