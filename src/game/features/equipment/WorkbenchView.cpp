/*
 * Builds the parts that both pages share and keeps them in step with one piece. updateCurrEquip()
 * changes the piece and subscribes to it; from then on its signals refresh the same displays
 * through onPiece(). Derived pages supply the property area and the price, and call showPrice()
 * themselves when a choice of the player alters it.
 */
#include "game/features/equipment/WorkbenchView.h"

#include "engine/base/Text.h"
#include "game/features/equipment/PlayerEquipmentView.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/MaterialSlot.h"

namespace game::equipment
{

using namespace engine;

void WorkbenchView::addToStage()
{
    build(settings.layout);
    _slot = place<cells::ItemGrid64>("diban.equip1", false, false);
    // Box 1 holds the piece, so the four materials take boxes 2 to 5.
    for (int box = 2; widgets::MaterialSlot * &material : _materials)
        material = widgets::MaterialSlot::in(*get(text("diban.equip", box++)), widgets::MaterialSlot::BRIEF);
    buildProperties();
    press("anniujinglian", settings.code);
    place<PlayerEquipmentView>("scrContainer", settings.pickerHint);
    // Must come last: the mediator answers with updateCurrEquip(), which uses the slot, the
    // materials and the property area built above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void WorkbenchView::updateCurrEquip(Piece* shown)
{
    // The old piece is left before the new one is joined, so showing the same piece twice still
    // leaves one subscription.
    if (_piece) _piece->signal.remove(this, &WorkbenchView::onPiece);
    _piece = shown;
    if (shown) shown->signal.add(this, &WorkbenchView::onPiece);
    _slot->setVo(shown ? shown->bagVO() : nullptr);
    if (DisplayObject* note = get("diban")->child("empty")) note->setVisible(!shown);
    showProperties(false);
    showPrice();
}

void WorkbenchView::onPiece(int, const Payload&)
{
    showProperties(true);
    showPrice();
}

void WorkbenchView::showPrice()
{
    // There are three cases. No piece gives a default Price, so `known` has a value; a piece may
    // have a price; or it has none, and then the coins read 0 and the materials get show(false).
    const auto known = _piece ? price() : Piece::Price();
    write("coin1", text(known ? known->coins : 0));
    for (size_t i = 0; i < _materials.size(); ++i) {
        const auto [cell, count] = known.value_or(Piece::Price()).materials[i];
        // With a piece, an entry without a cell means that this material is not in use, and its
        // box is locked.
        if (cell || !_piece)
            _materials[i]->setItem(cell, count);
        else
            _materials[i]->setLocked();
        _materials[i]->setOffered(bool(_piece)); // without a piece there is nothing to get
        _materials[i]->show(known.has_value());
    }
}

std::string WorkbenchView::lineOf(const PropertyVO& property, double tolerance) const
{
    // Needs a piece. Example: with a maximum of 0.3, a value of 0.29995 counts as reached at a
    // tolerance of 0.0001, but not at 0.00001.
    const bool top = std::abs(property.value - _piece->maximum(property)) <= tolerance;
    return text("◆ ", ItemType::ATTR_KEY(property.key), " +", property.toString(), top ? " (MAX)" : "");
}

}
