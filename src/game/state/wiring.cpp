/*
 * Registers the logout model and the bag's cells as models.
 */
#include "engine/wiring/Wiring.h"
#include "game/state/BagCells.h"
#include "game/state/LogoutModel.h"

namespace game::state
{

void wire(engine::Wiring& w)
{
    w.model<LogoutModel>();
    w.model<BagCells>();
}

}
