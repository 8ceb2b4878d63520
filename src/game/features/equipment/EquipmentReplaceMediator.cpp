#include "game/features/equipment/EquipmentReplaceMediator.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/BagSignal.h"

namespace game::equipment
{

using namespace engine;

void EquipmentReplaceMediator::initialize()
{
    view->signal.add(this, &EquipmentReplaceMediator::onNews);
    _bagSignal->add(this, &EquipmentReplaceMediator::onNews);
}

void EquipmentReplaceMediator::onNews(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_DATA_INIT:
    case bag::BagSignal::TYPE_ADD_NEW_ITEM:
    case bag::BagSignal::TYPE_INIT_BAG: {
        const BagVO* cell = payload.as<BagVO>();
        const bool takenOff = cell && cell->item() == view->wornPlace.item(); // the worn piece is in the bag; its slot is emptied next
        view->initAllEquipment(_bag->getEquipmentsByPosAndProfession(view->wornPlace, view->profession), takenOff);
        break;
    }
    case VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE:
        if (payload.as<BagVO>() == view->picked()) _taps.add(0); // quick taps are not meant for the piece that is in its place now
        break;
    case ViewSignal::TYPE_EQUIPMENT_TAKE_OFF: _bag->takeoffEquipment(view->wornPlace, view->profession); break;
    case ViewSignal::TYPE_EQUIPMENT_WEAR:
        if (BagVO* piece = view->picked()) wear(*piece);
        break;
    }
}

// The piece that was worn takes the place of the picked one. A double tap is not meant to put it on again.
void EquipmentReplaceMediator::wear(BagVO& piece)
{
    _taps.add(int64_t(piece.itemId()));
    if (_taps.areFor(int64_t(piece.itemId()))) _bag->wearEquipment(piece, view->profession);
}

}
