/*
 * Registers the core signals, the alert model and the HTTP service with the wiring it is given. It
 * sends nothing and adds no listeners. AlertMsg and its signal are separate entries, one a model,
 * the other a signal.
 */
#include "engine/wiring/Wiring.h"
#include "engine/io/Http.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/MainSignal.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/core/RechargeSignal.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/core/UtilitySignal.h"

namespace game::core
{

void wire(engine::Wiring& w)
{
    w.signal<MainSignal>();
    w.signal<ShowNewSignal>();
    w.signal<ShowButtonSignal>();
    w.signal<UtilitySignal>();
    w.signal<RechargeSignal>();
    w.signal<QuickBuySignal>();
    w.signal<AlertMsgSignal>();
    w.model<AlertMsg>();
    w.service<engine::Http>();
}

}
