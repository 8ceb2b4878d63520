#include "engine/wiring/Wiring.h"
#include "game/features/arena/ArenaCmdSignal.h"

namespace game::arena
{

void wire(engine::Wiring& w)
{
    w.signal<ArenaCmdSignal>();
}

}
