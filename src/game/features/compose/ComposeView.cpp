/*
 * Shows a paged list of recipes and the details of the chosen one. A new list sets the pager and
 * leads through showPage to select, which moves the onCurrent listener to the chosen recipe and
 * redraws product, materials and price. onListed rewrites the names when a recipe on the visible
 * page changes, and onCurrent redraws the details. addToStage must have built the controls before
 * a list can be shown.
 */
#include "game/features/compose/ComposeView.h"

#include "engine/base/Text.h"
#include "engine/controls/ToggleButton.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/services/core/Core.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/RewardSlots.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::compose
{

using namespace engine;
using recipes::ComposeVO;
using widgets::MaterialSlot;

void ComposeView::addToStage()
{
    buildDialog("mix");
    _list.clear();
    _current = nullptr;
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btn133640", ViewSignal::TYPE_BTN_COMPOSE);
    get<Check>("ckb105112")->selectionChanged.add(this, [this](ToggleButton&) { signal.dispatch(ViewSignal::TYPE_CHECK_CHANGE); });
    for (int tab = 1; tab <= TABS; ++tab) _tabs.addButton(get<Button>(text("btn", tab)));
    // Takes the requested tab and puts 0 back, so that the next opening starts on the first tab
    // unless told otherwise.
    const int wanted = std::exchange(Core::showIndex, 0);
    _tabs.setSelected(wanted < TABS ? wanted : 0); // the codes of composing name more tabs than there are
    // Joined after setSelected, so setting the starting tab cannot cause a reload; the first list
    // follows from TYPE_ADDED_TO_STAGE below.
    _tabs.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE); });
    for (size_t i = 0; i < PER_PAGE; ++i) {
        auto* button = get<Button>(text("btnitem", i + 1));
        button->setFormat(ui::ControlFactory::labelTextRendererFactory());
        _buttons.addButton(button);
        auto* icon = dynamic_cast<Control*>(button->child("icon")); // not every document has one
        _icons[i] = icon ? widgets::rewardSlot(*icon, false) : nullptr;
    }
    _buttons.signal.add(this, [this](int, const Payload&) { select(*onPage(size_t(_buttons.getSelected()))); });

    _pager = place<ui::Flip4>("scrfanye");
    _pager->signal.add(this, [this](int, const Payload&) { showPage(); });
    _count = place<ui::Flip6>("scr135735");
    _count->signal.add(this, [this](int, const Payload&) { showPrice(); });
    _product = widgets::rewardSlot(*get("scrdaoju4"), false);
    for (int slot = 0; MaterialSlot * &material : _materials) {
        const std::string frame = text("scrhecheng", ++slot);
        material = MaterialSlot::in(*get(frame), MaterialSlot::TWO_DIGITS, get(frame + ".scritem1"));
        material->setLocked();
    }
    _success = widgets::SuccessEffect::over(*get("scrdaoju4"));
    // Comes last, because the mediator answers with the silver and the first list, which need the
    // pager, slots and count built above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

bool ComposeView::showOnlyCanCompose()
{
    return get<Check>("ckb105112")->selected();
}

int ComposeView::count() const
{
    return _count->currValue();
}

void ComposeView::showList(Recipes list)
{
    // The listeners leave the old recipes before the list is replaced, since the recipes outlive
    // it and would keep reporting.
    for (ComposeVO* recipe : _list) recipe->signal.remove(this, &ComposeView::onListed);
    _list = std::move(list);
    for (ComposeVO* recipe : _list) recipe->signal.add(this, &ComposeView::onListed);
    _pager->setMaxPage(1); // back to the first page
    // Rounded up: 17 recipes give (17 + 7) / 8 = 3 pages, and an empty list gives 0.
    _pager->setMaxPage(int((_list.size() + PER_PAGE - 1) / PER_PAGE));
    if (has("nothing")) get("nothing")->setVisible(_list.empty());
    showPage();
}

ComposeVO* ComposeView::onPage(size_t place) const
{
    // Pages count from 1: place 2 on page 3 is index 2 * 8 + 2 = 18.
    const size_t at = size_t(_pager->currPage() - 1) * PER_PAGE + place;
    return at < _list.size() ? _list[at] : nullptr;
}

void ComposeView::showPage()
{
    for (size_t i = 0; i < PER_PAGE; ++i) {
        get(text("btnitem", i + 1))->setVisible(onPage(i));
        if (_icons[i]) _icons[i]->setVo(onPage(i) ? onPage(i)->showItem : nullptr);
    }
    showNames();
    _buttons.setSelected(0);
    if (onPage(0)) return select(*onPage(0));
    // Reached only without a recipe on the page: the former details stay, but the material slots
    // stop offering.
    for (MaterialSlot* material : _materials) material->setOffered(false);
}

static std::string nameOf(const ComposeVO& recipe)
{
    return recipe.showItem ? std::string(recipe.showItem->tbl->getName()) : "";
}

void ComposeView::showNames()
{
    for (size_t i = 0; i < PER_PAGE && onPage(i); ++i) {
        const int count = onPage(i)->composeCount();
        const std::string times = count == 0 ? "" : count < ComposeVO::MOST ? text("(", count, ")") : "(*)";
        get<Button>(text("btnitem", i + 1))->setText(HTMLFormatting::spanNode(nameOf(*onPage(i)) + times, "f14_#ffffff"));
    }
}

void ComposeView::onListed(int code, const Payload& recipe)
{
    if (code == VOSignal::TYPE_ITEM_CHANGE) return;
    for (size_t i = 0; i < PER_PAGE; ++i)
        if (onPage(i) == recipe.as<ComposeVO>()) showNames();
}

void ComposeView::select(ComposeVO& recipe)
{
    // The listener moves with the choice, so a recipe chosen before cannot redraw the details.
    // Removing it first also keeps a recipe that is chosen again from having it twice.
    if (_current) _current->signal.remove(this, &ComposeView::onCurrent);
    _current = &recipe;
    recipe.signal.add(this, &ComposeView::onCurrent);
    _count->setCurrValue(1);
    _product->setVo(recipe.showItem);
    if (has("productName")) write("productName", nameOf(recipe));
    showRecipe();
}

void ComposeView::onCurrent(int code, const Payload&)
{
    if (code != VOSignal::TYPE_ITEM_CHANGE) showRecipe();
}

void ComposeView::showRecipe()
{
    for (int slot = 1; MaterialSlot * material : _materials) {
        BagVO* cell = _current->item(slot);
        if (cell)
            material->setItem(cell, _current->tbl->itemNum[slot]);
        else
            material->setLocked();
        material->setOffered(cell && _current->itemShowQuick(slot), true);
        ++slot;
    }
    // The limit is set before the price, since a lower limit may change the count that showPrice
    // multiplies.
    _count->setMaxValue(_current->composeCount());
    showPrice();
}

void ComposeView::showSilver(double silver)
{
    // The mediator sends the silver before the first list, so the amount is kept for the price
    // that select shows later.
    _silver = silver;
    showPrice();
}

void ComposeView::showPrice()
{
    if (!_current) return;
    // Widened before the multiplication, so that a large total does not overflow an int: 50000000
    // * 99 is 4950000000.
    const int64_t price = int64_t(_current->tbl->needCoin) * count();
    html("lbl135502")->setText(HTMLFormatting::spanNode(text(price), double(price) <= _silver ? "f14_#e0e0e0" : "f14_#ff0000"));
}

void ComposeView::composeSuccess()
{
    _success->play();
}

}
