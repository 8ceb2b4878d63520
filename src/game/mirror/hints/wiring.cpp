#include "engine/wiring/Wiring.h"
#include "game/mirror/hints/GuideArtifactModel.h"
#include "game/mirror/hints/GuideHerosModel.h"
#include "game/mirror/hints/GuideModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"

namespace game::hints
{

void wire(engine::Wiring& w)
{
    w.model<GuidePlayerModel>();
    w.model<GuideHerosModel>();
    w.model<GuideArtifactModel>();
    w.model<GuideModel>();
}

}
