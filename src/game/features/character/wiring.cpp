#include "game/features/character/PlayerMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::character
{

void wire(engine::Wiring& w)
{
    using S = ui::UILayerSignal;
    ui::panel<PlayerView, PlayerMediator>(w, S::TYPE_SHOW_PLAYER);
}

}
