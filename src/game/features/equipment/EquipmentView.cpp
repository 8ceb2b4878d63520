/*
 * Builds the page of one profession: twelve slots, the card with its two sides, and the buttons
 * for all slots. It raises TYPE_ADDED_TO_STAGE when all is built, and showPlaces() then ties the
 * slots to a profession's places. A tap on a slot opens a replace panel for that place.
 */
#include "game/features/equipment/EquipmentView.h"

#include "engine/base/Text.h"
#include "game/features/equipment/EquipCell.h"
#include "game/features/equipment/EquipmentReplaceView.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"
#include "game/toolkit/widgets/ProfessionBar.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::equipment
{

using namespace engine;

void EquipmentView::addToStage()
{
    buildPage("uiplayer_item", "power.value", 70, "playerSkin");
    // `pos` is raised before use, so the boxes run from item1 to item12.
    for (int pos = 0; EquipCell * &cell : _cells) {
        const std::string box = text("itemList.item", ++pos);
        cell = get(box)->add(std::make_unique<EquipCell>(*get(box), *get(box + ".scr3")), 0);
        widgets::onTap(*get(box), this, [this, cell] {
            // Asked at the time of the tap, since showPlaces() can give the cell another place
            // later.
            if (cell->vo()) openReplace(*cell->vo());
        });
    }
    for (const bool attributes : {true, false})
        get<Button>(attributes ? "btnProp" : "btnSkin")->triggered.add(this, [this, attributes](Button&) {
            showSide(attributes);
            card().changShow(attributes ? widgets::FlipCard::BACK : widgets::FlipCard::FRONT);
        });
    // The buttons also follow the card's own signal, so that they agree with it when it is turned
    // by other means.
    card().signal.add(this, [this](int code, const Payload&) { showSide(code == ViewSignal::TYPE_SKIN_CHANG_SHOW_PROP); });
    showSide(false);
    press("btnEquip", ViewSignal::TYPE_EQUIPMENT_WEAR_ALL);
    press("btnUnload", ViewSignal::TYPE_EQUIPMENT_TAKE_OFF_ALL);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void EquipmentView::showSide(bool attributes)
{
    get("btnProp")->setVisible(!attributes);
    get("btnSkin")->setVisible(attributes);
}

void EquipmentView::showPlaces(player::ProfessionEquipmentVO& places)
{
    // Slots and places are paired by index, so `vecEquip` must hold at least as many places as
    // there are cells.
    for (size_t i = 0; i < _cells.size(); ++i) _cells[i]->setEquipment(places.vecEquip[i]);
}

void EquipmentView::openReplace(BagVO& place)
{
    // The panel keeps a reference to the place and the profession of this moment.
    auto* panel = make<EquipmentReplaceView>(place, professions().profession());
    panel->signal.add(this, [this, panel](int code, const Payload&) {
        if (code == ViewSignal::TYPE_BTN_CLOSE) remove(panel);
    });
}

}
