#pragma once
#include "engine/controls/Theme.h"

namespace engine
{

// Slate panels, gold rims, amber buttons. Needs no files.
Theme defaultTheme();

}
