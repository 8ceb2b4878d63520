/*
 * Registers two panels, each a view with its mediator, under the layer code that stands for it.
 */
#include "game/features/roster/HerosDetailMediator.h"
#include "game/features/roster/HerosMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::roster
{

void wire(engine::Wiring& w)
{
    ui::panel<HerosView, HerosMediator>(w, ui::UILayerSignal::TYPE_SHOW_HEROS);
    ui::panel<HerosDetailView, HerosDetailMediator>(w, ui::UILayerSignal::TYPE_SHOW_HERO_DETAIL);
}

}
