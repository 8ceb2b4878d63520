#pragma once
#include "engine/display/Texture.h"

namespace world
{

// Compresses an opaque picture to ETC2 blocks, which the GPU shows without decoding. Gradients stay smooth, edges stay firm.
engine::Bitmap etc2(const engine::Bitmap& picture);

}
