/*
 * Registers the line-up model, with no hook for the logout.
 */
#include "engine/wiring/Wiring.h"

#include "game/mirror/lineup/ChangeLineupModel.h"

namespace game::lineup
{

void wire(engine::Wiring& w)
{
    w.model<ChangeLineupModel>();
}

}
