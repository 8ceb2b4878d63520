/*
 * Registers the waiting feature with the engine: its signal, its model and the panel tied to
 * TYPE_SHOW_WAITING.
 */
#include "game/toolkit/ui/Panels.h"
#include "game/toolkit/waiting/FightStarter.h"
#include "game/toolkit/waiting/WaitingSignal.h"
#include "game/toolkit/waiting/WaitingView.h"

namespace game::waiting
{

void wire(engine::Wiring& w)
{
    w.signal<WaitingSignal>();
    w.model<FightStarter>();
    ui::panel<WaitingView, WaitingMediator>(w, ui::UILayerSignal::TYPE_SHOW_WAITING);
}

}
