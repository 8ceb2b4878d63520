#pragma once
#include "engine/display/Texture.h"

namespace world
{

// The colours of an opaque picture in ETC2 blocks, which show without being decoded. Gradients stay smooth, edges stay firm.
engine::Bitmap etc2(const engine::Bitmap& picture);

}
