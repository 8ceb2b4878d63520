/*
 * Ties one picker cell to a bag cell and redraws it when the item in there changes. updateData()
 * swaps the source and show() draws it, ending in updateSelect() so that the highlight fits the
 * new content.
 */
#include "game/features/equipment/PickerCell.h"

#include "game/mirror/player/StrengthenEquipVO.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::equipment
{

using namespace engine;

void PickerCell::updateData(BagVO* cell)
{
    // Must run before `_vo` is replaced, or the former cell would go on redrawing this one.
    if (_vo) _vo->signal.remove(this, &PickerCell::onCell);
    _vo = cell;
    if (cell) cell->signal.add(this, &PickerCell::onCell);
    show();
}

void PickerCell::updateSelect(const BagVO* chosen)
{
    _chosen = chosen;
    _highlight.setVisible(_vo == chosen && player::StrengthenEquipVO::accepts(_vo));
}

void PickerCell::onCell(int code, const Payload&)
{
    if (code == VOSignal::TYPE_BAG_ITEM_CHANGE) show();
}

void PickerCell::show()
{
    const bool piece = player::StrengthenEquipVO::accepts(_vo);
    if (piece && !_slot) {
        _slot = make<cells::ItemGrid64>(false, false);
        _slot->showTips = false; // a tip would cover the piece that has just been chosen
    }
    if (_slot) _slot->setVo(piece ? _vo : nullptr);
    if (piece)
        setBackground(nullptr);
    else
        ui::ControlFactory::setPicture(*this, "commons/newothers/img_0");
    if (_word) _word->setVisible(!piece);
    // The remembered choice is applied again, as the item may have become acceptable or ceased to
    // be so.
    updateSelect(_chosen);
}

}
