#pragma once
#include "game/mirror/state/Flag.h"

namespace game::hints
{

// The hub of the hints: it starts each kind when its data has come, and watches the bag.
class GuideModel : public engine::Listener
{
public:
    Flag bagFull;
};

}
