/*
 * Registers the equipment pages, their mediators and the model they use with the wiring.
 */
#include "game/features/equipment/EquipStrengthenModel.h"
#include "game/features/equipment/EquipmentMediator.h"
#include "game/features/equipment/EquipmentReplaceMediator.h"
#include "game/features/equipment/PlaceStrengthenMediator.h"
#include "game/features/equipment/PlayerEquipmentMediator.h"
#include "game/features/equipment/PolishView.h"
#include "game/features/equipment/RefineView.h"
#include "game/features/equipment/WorkbenchMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::equipment
{

void wire(engine::Wiring& w)
{
    constexpr auto PANEL = ui::UILayerSignal::TYPE_SHOW_PLAYER;
    ui::page<EquipmentView, EquipmentMediator>(w, PANEL, "EQUIPMENT");
    ui::page<PlaceStrengthenView, PlaceStrengthenMediator>(w, PANEL, "STRENGTHEN");
    // This page and the next share one mediator class. It knows them only as WorkbenchView, so
    // what differs between them has to come from their settings and from price() and target().
    ui::page<PolishView, WorkbenchMediator>(w, PANEL, "POLISH");
    ui::page<RefineView, WorkbenchMediator>(w, PANEL, "REFINE");
    w.mediator<EquipmentReplaceView, EquipmentReplaceMediator>();
    w.mediator<PlayerEquipmentView, PlayerEquipmentMediator>();
    w.model<EquipStrengthenModel>();
}

}
