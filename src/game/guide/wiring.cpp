#include "engine/wiring/Wiring.h"
#include "game/guide/GuideCmdSignal.h"

namespace game::guide
{

void wire(engine::Wiring& w)
{
    w.signal<GuideCmdSignal>();
}

}
