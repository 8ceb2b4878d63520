/*
 * Shows the piece in one equipment place and switches the flag as that place signals whether it
 * can be replaced.
 */
#include "game/features/equipment/EquipCell.h"

#include "game/mirror/state/BagVO.h"

namespace game::equipment
{

using namespace engine;

EquipCell::EquipCell(const Control& box, Control& flag)
    : _slot(make<cells::ItemGridAuto>(box.width(), box.height(), false, false)), _flag(flag)
{
    _slot->showTips = false; // a tip would cover the view that a touch opens
    _flag.setVisible(false);
}

void EquipCell::setEquipment(BagVO& place)
{
    // Otherwise the former place would still switch the flag of this cell.
    if (vo()) vo()->signal.remove(this, &EquipCell::onPlace);
    place.signal.add(this, &EquipCell::onPlace);
    _slot->setVo(&place);
    // The flag may still stand for the former place.
    _flag.setVisible(false);
}

void EquipCell::onPlace(int code, const Payload&)
{
    if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_CAN_BE_REPLACE) _flag.setVisible(true);
    if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_CAN_NOT_REPLACE) _flag.setVisible(false);
}

}
