/*
 * Builds two panes for comparing pieces and a paged list of candidates. Once everything stands,
 * addToStage() raises TYPE_DATA_INIT, and the pieces come back through initAllEquipment(). A touch
 * in the list goes through pick() to bind(), which ties the second pane to the touched cell.
 */
#include "game/features/equipment/EquipmentReplaceView.h"

#include "engine/base/Text.h"
#include "game/mirror/state/BagVO.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/BagCell.h"
#include "game/toolkit/widgets/EquipmentLines.h"
#include "game/toolkit/widgets/ItemAttrib.h"

namespace game::equipment
{

using namespace engine;

void EquipmentReplaceView::addToStage()
{
    build("uiplayer_itemreplace");
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    buildPane(_current, ViewSignal::TYPE_EQUIPMENT_TAKE_OFF);
    buildPane(_candidate, ViewSignal::TYPE_EQUIPMENT_WEAR);
    buildList();
    bind(_current, &wornPlace);
    bind(_candidate, nullptr);
    // Must come last: the answer fills `_cells` and `_pager`, which buildList() has to have made.
    signal.dispatch(ViewSignal::TYPE_DATA_INIT);
}

void EquipmentReplaceView::buildPane(Pane& pane, int code)
{
    pane.slot = place<cells::ItemGrid64>(pane.area + ".itemIcon");
    pane.slot->profession = profession;
    pane.attributes = place<widgets::PlayerAttrib>(pane.area + ".blank3");
    press(pane.area + "." + pane.button, code);
}

void EquipmentReplaceView::bind(Pane& pane, BagVO* cell)
{
    // The pane's own attributes widget owns the listener, so a pane can let go of its old cell
    // without touching the other pane's listener.
    if (pane.cell) pane.cell->signal.removeAll(pane.attributes);
    pane.cell = cell;
    pane.slot->setVo(cell);
    if (cell)
        cell->signal.add(pane.attributes, [this, &pane](int code, const Payload&) {
            if (code == VOSignal::TYPE_BAG_ITEM_CHANGE) drawPane(pane);
        });
    drawPane(pane);
}

void EquipmentReplaceView::drawPane(const Pane& pane)
{
    // A bound cell can lose its item. The pane then stays bound but hides its parts, and fills
    // again when an item returns.
    const bool held = pane.cell && pane.cell->exist();
    for (const char* part : {pane.button.c_str(), "itemIcon", "blank2", "blank3"}) get(pane.area + "." + part)->setVisible(held);
    if (DisplayObject* note = get(pane.area)->child("empty")) note->setVisible(!held);
    if (!held) return;
    widgets::writeEquipmentLines(*get(pane.area + ".blank2"), *pane.cell);
    pane.attributes->updateData(*pane.cell);
}

void EquipmentReplaceView::buildList()
{
    auto* grid = place<Box>("itemList.container");
    // 16 cells with 8 to a line make two rows.
    grid->setLayout({.kind = Layout::TILED_ROWS, .perLine = MAX_SHOW / 2});
    for (widgets::BagCell*& cell : _cells) {
        cell = grid->make<widgets::BagCell>(false);
        cell->setName(text("piece", grid->count()));
        cell->slot().profession = profession;
        cell->signal.add(this, [this, cell](int, const Payload&) { pick(*cell); });
    }
    _pager = place<ui::Flip5>("itemList.fanye");
    _pager->signal.add(this, [this](int, const Payload&) { showPage(); });
}

void EquipmentReplaceView::initAllEquipment(std::vector<BagVO*> pieces, bool fromStart)
{
    _pieces = std::move(pieces);
    _marked = nullptr;
    if (fromStart) _pager->setMaxPage(1);
    // Rounds up: 17 pieces give (17 + 15) / 16 = 2 pages, and none give 0.
    _pager->setMaxPage(int((_pieces.size() + MAX_SHOW - 1) / MAX_SHOW));
    showPage();
}

void EquipmentReplaceView::showPage()
{
    // Pages count from 1, so page 2 starts at piece 16. Cells past the end of the list are
    // emptied.
    for (size_t at = size_t(_pager->currPage() - 1) * MAX_SHOW; widgets::BagCell * cell : _cells) {
        cell->updateInfo(at < _pieces.size() ? _pieces[at] : nullptr);
        // Without inUse(), an empty cell would match a null `_marked` and look selected.
        cell->setSelected(cell->inUse() && cell->vo() == _marked);
        ++at;
    }
}

void EquipmentReplaceView::pick(const widgets::BagCell& touched)
{
    if (!touched.inUse() || touched.vo() == picked()) return;
    _marked = touched.vo();
    for (widgets::BagCell* cell : _cells) cell->setSelected(cell == &touched);
    bind(_candidate, touched.vo());
}

}
