/*
 * Registers the capacity model, has it cleared at logout, and joins the bag's view and mediator to
 * their panel code.
 */
#include "game/features/inventory/BagCapacityModel.h"
#include "game/features/inventory/BagMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::inventory
{

void wire(engine::Wiring& w)
{
    w.model<BagCapacityModel>();
    clearAtLogout<BagCapacityModel>();
    ui::panel<BagView, BagMediator>(w, ui::UILayerSignal::TYPE_SHOW_BAG);
}

}
