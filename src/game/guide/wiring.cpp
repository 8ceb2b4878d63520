#include "engine/wiring/Wiring.h"
#include "game/guide/GuideCmdSignal.h"
#include "game/guide/GuideRewardModel.h"

namespace game::guide
{

void wire(engine::Wiring& w)
{
    w.signal<GuideCmdSignal>();
    w.model<GuideRewardModel>();
}

}
