#pragma once
#include "game/mirror/state/Flag.h"

namespace game::hints
{

// Whether an artifact or a magic book can rise. It also sets the `canUpgrade` of each.
class GuideArtifactModel : public engine::Listener
{
public:
    Flag canArtifact, canMagicBook;
    AnyFlag canUpgrade{&canArtifact, &canMagicBook};
};

}
