/*
 * Registers the core signals and the AlertMsg model with the wiring, and the engine's HTTP client
 * as a service, so that other classes can have them injected.
 */
#include "engine/wiring/Wiring.h"
#include "engine/io/Http.h"
#include "game/core/AlertMsg.h"
#include "game/core/MainSignal.h"
#include "game/core/RechargeSignal.h"
#include "game/core/ReputationSignal.h"
#include "game/core/ShowButtonSignal.h"
#include "game/core/ShowNewSignal.h"
#include "game/core/UtilitySignal.h"

namespace game::core
{

void wire(engine::Wiring& w)
{
    w.signal<MainSignal>();
    w.signal<ShowNewSignal>();
    w.signal<ShowButtonSignal>();
    w.signal<ReputationSignal>();
    w.signal<SunmarkSignal>();
    w.signal<UtilitySignal>();
    w.signal<RechargeSignal>();
    w.signal<AlertMsgSignal>();
    w.model<AlertMsg>();
    w.service<engine::Http>();
}

}
