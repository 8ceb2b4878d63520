#pragma once
#include "engine/display/Texture.h"

namespace engine
{

// Reads a PNG or JPEG. Works on any thread. `name` is for the log line that says why a file gives an empty bitmap.
Bitmap readPicture(std::span<const uint8_t> file, std::string_view name);

std::vector<uint8_t> writePng(const Bitmap& bitmap);

}
