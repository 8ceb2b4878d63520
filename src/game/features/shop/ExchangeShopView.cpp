/*
 * Builds the shop screen and fills it from lists that it is given. The full list of offers stays
 * in _offers, and showPage() cuts the current page out of it, so turning a page needs no new data.
 * Choices go the other way: a cell opens the count dialog, and the dialog's signals are passed on
 * as the view's own.
 */
#include "game/features/shop/ExchangeShopView.h"

#include "engine/base/Text.h"
#include "game/features/shop/ExchangeShopCell.h"
#include "game/features/shop/ExchangeShopChooseCount.h"
#include "game/features/shop/ExchangeShopModel.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::shop
{

using namespace engine;

void ExchangeShopView::addToStage()
{
    build("itemExchange");
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    // Buttons are added in the order btn1 to btn8, so a tab's index in the group is its number
    // less 1. selectedTab() relies on this.
    for (int tab = 0; Button * &button : _buttons) _tabs.addButton(button = get<Button>(text("btn", ++tab)));
    _tabs.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE); });
    _token = widgets::rewardSlot(*get("itemIcon"), false);
    _pager = place<ui::Flip5>("scrfanye");
    _pager->signal.add(this, [this](int, const Payload&) { showPage(); });
    for (int number = 0; ExchangeShopCell * &cell : _cells) {
        cell = place<ExchangeShopCell>(text("scrCell", ++number));
        cell->signal.add(this, [this](int, const Payload& offer) {
            make<ExchangeShopChooseCount>(*offer.as<ExchangeShopCellVO>())->signal.add(this, [this](int code, const Payload& dialog) {
                signal.dispatch(code, dialog);
            });
        });
    }
    // Comes last, because a listener that answers with showTabs() or updateInfo() needs the
    // buttons, pager and cells made above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void ExchangeShopView::showTabs(const std::vector<int>& tabs, int selected)
{
    // The visible tabs take the first positions, without gaps.
    std::vector<Point> places;
    // The places are collected before a button moves. With tabs 1, 3 and 4, button 3 takes the
    // place of button 2, and button 4 that of button 3.
    for (Button* button : _buttons) {
        places.push_back({button->x(), button->y()});
        button->setVisible(false);
    }
    for (size_t place = 0; const int tab : tabs) {
        // A tab outside 1 to 8 makes at() throw.
        Button* button = _buttons.at(size_t(tab - 1));
        button->setVisible(true);
        button->move(places[place].x, places[place].y);
        ++place;
    }
    _tabs.setSelected(selected - 1);
}

void ExchangeShopView::updateInfo(std::vector<ExchangeShopCellVO*> offers, BagVO* token)
{
    _offers = std::move(offers);
    _pager->setMaxPage(1); // back to the first page
    // Rounds up: with nine cells, 9 offers give (9 + 8) / 9 = 1 page and 10 give 2.
    _pager->setMaxPage(int((_offers.size() + _cells.size() - 1) / _cells.size()));
    showPage();

    // Must precede setVo(), after which vo() no longer gives the old item. Otherwise that item
    // would go on calling showToken().
    if (_token->vo()) _token->vo()->signal.remove(this, &ExchangeShopView::showToken);
    _token->setVo(token);
    for (const char* part : {"lbl001", "lbl002"}) get(part)->setVisible(token);
    if (has("token")) get("token")->setVisible(token);
    // showToken() reads the item's count, so it must not run without one.
    if (!token) return;
    token->signal.add(this, &ExchangeShopView::showToken);
    showToken();
}

void ExchangeShopView::showToken(int, const Payload&)
{
    write("lbl002", "×" + StringFormatting::formatNumber2a(_token->vo()->itemCount()));
}

void ExchangeShopView::showPage()
{
    // Page 2 starts at index 9. The index stops at the end of the list, so the remaining cells get
    // null.
    for (size_t at = size_t(_pager->currPage() - 1) * _cells.size(); ExchangeShopCell * cell : _cells)
        cell->show(at < _offers.size() ? _offers[at++] : nullptr);
    if (has("nothing")) get("nothing")->setVisible(_offers.empty());
}

}
