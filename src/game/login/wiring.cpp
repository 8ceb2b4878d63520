#include "engine/wiring/Wiring.h"
#include "game/login/ANECmdSignal.h"

namespace game::login
{

void wire(engine::Wiring& w)
{
    w.signal<ANECmdSignal>();
}

}
