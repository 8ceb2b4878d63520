#pragma once
#include "Container.h"

namespace world
{

// The colours of a picture in ETC2 blocks of 4 by 4 pixels, 8 bytes each. Gradients stay smooth, edges stay firm.
std::string etc2Blocks(const Pixels& picture);

}
