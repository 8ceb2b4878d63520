/*
 * Builds the bag's screen and draws what the mediator passes to it. Taps and tab changes leave as
 * codes on the signal; the mediator answers with showItems() and showDetails(). The list is kept
 * here, so turning a page needs no answer: showPage() fills the same 32 cells from another part of
 * it. The selected item is the one in _icon, and markSelected() compares the cells with that.
 */
#include "game/features/inventory/BagView.h"

#include "engine/base/Text.h"
#include "game/features/inventory/DecomposeNewView.h"
#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/Core.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/BagCell.h"
#include "game/toolkit/widgets/EquipmentLines.h"
#include "game/toolkit/widgets/ItemAttrib.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::inventory
{

using namespace engine;
using V = ViewSignal;

static constexpr std::pair<const char*, V::Code> BUTTONS[] = {
    {"btnReturn", V::TYPE_BTN_RETURN},        {"capacity.btnPlus", V::TYPE_BTN_BUG_BAG}, {"coin.btnPlus", V::TYPE_BTN_COIN},
    {"diamond.btnPlus", V::TYPE_BTN_DIAMOND}, {"itemList.btn1", V::TYPE_BTN_START},      {"itemList.btn2", V::TYPE_BTN_PUT_IN_ORDER},
    {"state1.btn1", V::TYPE_BTN_WEAR},        {"state1.btn2", V::TYPE_BTN_DECOMPOSE_1},  {"state1.btn3", V::TYPE_BTN_LOCK},
    {"state1.btn4", V::TYPE_BTN_UNLOCK},      {"state2.btn1", V::TYPE_BTN_DECOMPOSE_1},  {"state2.btn2", V::TYPE_BTN_USE_HERO},
    {"state3.btn1", V::TYPE_BTN_USE},         {"state3.btn2", V::TYPE_BTN_BATCH_USE},    {"state4.btn1", V::TYPE_BTN_GOTO_USE},
};

void BagView::addToStage()
{
    build("bag");
    // Forgets the dialog's ticks of an earlier opening, so showDecompose() takes the saved ones
    // again.
    _ticks = {};
    for (const auto& [button, code] : BUTTONS) press(button, code); // before the pager brings buttons of the same names
    for (int tab = 1; tab <= 5; ++tab) _tabs.addButton(get<Button>(text("tab", tab)));
    // Selected before the listener is added, so building the screen does not report a change of
    // tab.
    _tabs.setSelected(0);
    _tabs.signal.add(this, [this](int, const Payload&) {
        showFirstPage();
        signal.dispatch(V::TYPE_TABBAR_CHANGE);
    });
    _pager = place<ui::Flip1>("fanye");
    _pager->signal.add(this, [this](int, const Payload&) { showPage(); });
    _icon = place<cells::ItemGrid64>("itemTips.itemIcon");
    _attributes = place<widgets::ItemAttrib>("blank3");
    // Has to come before showDetails(), which goes through _cells to mark the selected one.
    buildGrid();
    showDetails(nullptr, {});
    // Sent last, because the mediator's answer fills the pager and the cells made above.
    signal.dispatch(V::TYPE_ADDED_TO_STAGE);
}

void BagView::buildGrid()
{
    Control* area = get("itemList.blank");
    area->removeAll();
    auto* grid = area->make<Box>();
    grid->move(24, 16);
    // Eight in a line give four lines for the 32 cells of a page.
    grid->setLayout({.kind = Layout::TILED_ROWS, .gap = 4, .perLine = 8});
    for (int number = 0; auto*& cell : _cells) {
        cell = grid->make<widgets::BagCell>(!Core::isMobile);
        cell->setName(text("cell", ++number));
        cell->signal.add(this, [this, cell](int code, const Payload&) {
            // Taps on a cell without an item are dropped here, so the mediator gets no null from
            // the grid.
            if (cell->inUse()) signal.dispatch(code, cell->vo());
        });
    }
}

void BagView::showItems(std::vector<BagVO*> list, int freeCells)
{
    _list = std::move(list);
    _freeCells = freeCells;
    // Rounded up: 32 items need (32 + 31) / 32 = 1 page and 33 need 2. Free cells add no pages.
    _pager->setMaxPage((int(_list.size()) + MAX_SHOW - 1) / MAX_SHOW);
    showPage();
}

void BagView::showFirstPage()
{
    _pager->setMaxPage(1); // back to the first page; showItems() follows, and sets the real number
}

void BagView::showPage()
{
    // Pages count from 1, so page 2 starts at item 32. With 40 items and 10 free cells it shows 8
    // items and 10 empty cells, and hides the other 14.
    size_t at = size_t(_pager->currPage() - 1) * MAX_SHOW;
    for (widgets::BagCell* cell : _cells) {
        BagVO* item = at < _list.size() ? _list[at] : nullptr;
        cell->updateInfo(item);
        cell->setVisible(at++ < _list.size() + size_t(_freeCells));
    }
    markSelected();
}

void BagView::markSelected()
{
    // The first test matters when nothing is selected: _icon holds null then, and each empty cell
    // would match it.
    for (widgets::BagCell* cell : _cells) cell->setSelected(cell->vo() && cell->vo() == _icon->vo());
}

void BagView::showDetails(BagVO* cell, const Details& details)
{
    const bool equipment = details.actions == Details::EQUIPMENT;
    // Set before markSelected(), which reads the selection from the icon.
    _icon->setVo(cell);
    markSelected();
    // The numbers of the groups are the values of Details::Actions, so the enum's order has to
    // follow the layout. NONE is 0 and shows no group.
    for (int group = 1; group <= 4; ++group) get(text("state", group))->setVisible(group == details.actions);
    get("itemTips")->setVisible(cell);
    if (has("nothing")) get("nothing")->setVisible(!cell);
    if (!cell) return;

    get("blank1")->setVisible(!equipment);
    get("blank2")->setVisible(equipment);
    write("blank1.itemName", cell->item()->name);
    write("blank1.itemCount", text("拥有数量：", cell->itemCount()));
    if (equipment) widgets::writeEquipmentLines(*get("blank2"), *cell, details.limitColour, details.scoreColour);
    _attributes->updateData(*cell);
    get("state1.btn2")->setEnabled(!cell->isLock());
    get("state1.btn3")->setVisible(!cell->isLock());
    get("state1.btn4")->setVisible(cell->isLock());
    get("state3.btn2")->setVisible(details.usesMany);
}

void BagView::showUseGrid(int capacity, int used)
{
    write("capacity.value", text(used, "/", capacity));
}

void BagView::updateDiamondsAndGold(const MoneyVO& money)
{
    write("coin.value", text(Record(money.sliverCoin()).integer64()));
    write("diamond.value", text(Record(money.diamonds()).integer64()));
}

void BagView::showBagFull(const Flag& full)
{
    // The dot gets the flag's address, so the flag has to outlive it.
    widgets::RedDot::in(*get("scr210001"))->follow(&full);
}

void BagView::showDecompose(const Record& savedTicks)
{
    // Later openings go on with the ticks the player left, as the dialog writes into _ticks
    // itself. A dialog that still exists is not made twice.
    if (_ticks.isNothing()) _ticks = savedTicks;
    if (!_decompose) _decompose = make<DecomposeNewView>(signal, _ticks);
}

Control* BagView::getControlByName(std::string_view, std::string_view path, std::string_view)
{
    constexpr std::string_view DIALOG = "newresolve.";
    // Paths into the dialog are looked up there without the prefix: "newresolve.btnClose" becomes
    // "btnClose", and gives null while there is no dialog.
    if (!path.starts_with(DIALOG)) return ui::UtilityFuns::getChildControl(container(), path);
    return _decompose ? ui::UtilityFuns::getChildControl(_decompose->container(), path.substr(DIALOG.size())) : nullptr;
}

}
