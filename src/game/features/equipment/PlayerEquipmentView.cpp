/*
 * Shows worn pieces in one tab and pages of bagged pieces in the other, both in grids of
 * PickerCells. Worn cells are tied to their slots by updateProf(), while bag cells are filled
 * again for each page. A touch is only reported with its cell; the highlight moves when
 * updateSelect() is called.
 */
#include "game/features/equipment/PlayerEquipmentView.h"

#include "engine/base/Text.h"
#include "game/features/equipment/PickerCell.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::equipment
{

using namespace engine;

void PlayerEquipmentView::addToStage()
{
    build("allEquipment");
    buildCells(_wornCells, {"scrHunter", "scrPaladin", "scrMagic"}, true);
    buildCells(_bagCells, {"scrC1", "scrC2", "scrC3"}, false);
    _pager = place<ui::Flip2>("scrFlip");
    _pager->signal.add(this, [this](int, const Payload&) { showBagPage(); });
    _tabs.addButton(get<Button>("btnPlayer"));
    _tabs.addButton(get<Button>("btnBag"));
    // Selected before the listener is added, so showTab() is called once by hand below.
    _tabs.setSelected(0);
    _tabs.signal.add(this, [this](int, const Payload&) { showTab(); });
    showTab();
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void PlayerEquipmentView::buildCells(Cells& cells, std::initializer_list<const char*> rows, bool showWord)
{
    for (size_t i = 0; i < PAGE; ++i) {
        // The quotient picks the row and the remainder the box: i = 0 is ".scr1" of the first row,
        // i = ROW is ".scr1" of the second.
        const std::string box = text(rows.begin()[i / ROW], ".scr", i % ROW + 1);
        Control* word = get(box + ".scrWord");
        word->setVisible(false);
        // Without `showWord` the cell gets null, and the word stays hidden as set above.
        PickerCell* cell = cells[i] = place<PickerCell>(box + ".scrItem", showWord ? word : nullptr, *get(box + ".scrSelect"));
        widgets::onTap(*get(box), this, [this, cell] { signal.dispatch(ViewSignal::TYPE_TOUCH_CONTROL, cell->vo()); });
    }
}

void PlayerEquipmentView::showTab()
{
    get("scrPlayer")->setVisible(_tabs.getSelected() == 0);
    get("srcBgBag")->setVisible(_tabs.getSelected() == 1);
    showBagPage();
}

void PlayerEquipmentView::updateProf(int profession, player::ProfessionEquipmentVO& places)
{
    // PROFESSION_11 starts at cell 0 and the next number at cell ROW, so the professions must be
    // numbered in the order of the rows.
    for (size_t at = size_t(profession - PlayerType::PROFESSION_11) * ROW; BagVO & slot : places.vecEquip)
        _wornCells.at(at++)->updateData(&slot);
}

void PlayerEquipmentView::updateBag(std::vector<BagVO*> pieces)
{
    _pieces = std::move(pieces);
    // Rounds up: PAGE + 1 pieces need two pages.
    _pager->setMaxPage(int((_pieces.size() + PAGE - 1) / PAGE));
    showBagPage();
}

void PlayerEquipmentView::showBagPage()
{
    // Nothing is drawn while the bag tab is hidden. showTab() comes here again when it opens, so
    // the newest `_pieces` are shown then.
    if (_tabs.getSelected() != 1) return;
    for (size_t at = size_t(_pager->currPage() - 1) * PAGE; PickerCell * cell : _bagCells) {
        cell->updateData(at < _pieces.size() ? _pieces[at] : nullptr);
        ++at;
    }
}

void PlayerEquipmentView::updateSelect(const BagVO* chosen)
{
    // Hidden cells are told as well: each remembers the choice and marks it when a later page
    // brings the piece.
    for (const Cells* cells : {&_wornCells, &_bagCells})
        for (PickerCell* cell : *cells) cell->updateSelect(chosen);
}

}
