/*
 * Ties the compose view and its mediator to the code TYPE_SHOW_COMPOSE.
 */
#include "game/features/compose/ComposeMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::compose
{

void wire(engine::Wiring& w)
{
    ui::panel<ComposeView, ComposeMediator>(w, ui::UILayerSignal::TYPE_SHOW_COMPOSE);
}

}
