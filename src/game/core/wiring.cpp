#include "engine/wiring/Wiring.h"
#include "engine/io/Http.h"
#include "game/core/AlertMsg.h"
#include "game/core/MainSignal.h"

namespace game::core
{

void wire(engine::Wiring& w)
{
    w.signal<MainSignal>();
    w.signal<AlertMsgSignal>();
    w.model<AlertMsg>();
    w.service<engine::Http>();
}

}
