#include "engine/wiring/Wiring.h"
#include "game/login/ANECmd.h"
#include "game/login/CreateRoleSignal.h"

namespace game::login
{

void wire(engine::Wiring& w)
{
    w.signal<CreateRoleSignal>();
    w.command<ANECmdSignal, ANECmd>();
}

}
