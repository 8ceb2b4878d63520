#include "game/features/trials/HallOfTrialMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::trials
{

void wire(engine::Wiring& w)
{
    ui::panel<HallOfTrialView, HallOfTrialMediator>(w, ui::UILayerSignal::TYPE_SHOW_CHALLENGE);
}

}
