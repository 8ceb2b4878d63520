/*
 * Registers three state models and two signals with the engine's wiring; the settings value object
 * is itself registered as a model.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/mirror/state/SettingVO.h"

namespace game::state
{

void wire(engine::Wiring& w)
{
    w.model<LogoutModel>();
    w.model<BagCells>();
    w.model<SettingVO>();
    w.signal<ReputationSignal>();
    w.signal<SunmarkSignal>();
}

}
