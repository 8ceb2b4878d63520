/*
 * Registers the waiting signal and FightStarter, and makes the waiting view the panel that
 * TYPE_SHOW_WAITING opens.
 */
#include "game/ui/Panels.h"
#include "game/waiting/FightStarter.h"
#include "game/waiting/WaitingSignal.h"
#include "game/waiting/WaitingView.h"

namespace game::waiting
{

void wire(engine::Wiring& w)
{
    w.signal<WaitingSignal>();
    w.model<FightStarter>();
    ui::panel<WaitingView, WaitingMediator>(w, ui::UILayerSignal::TYPE_SHOW_WAITING);
}

}
