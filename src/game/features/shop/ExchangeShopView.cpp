#include "game/features/shop/ExchangeShopView.h"

#include "engine/base/Log.h"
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
    for (int tab = 1; tab <= ExchangeShopModel::TABS; ++tab) _tabs.addButton(get<Button>(text("tabs.btn", tab)));
    _tabs.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE); });
    _token = widgets::rewardSlot(*get("token.itemIcon"), false);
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
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void ExchangeShopView::showTabs(const std::vector<int>& tabs, int selected)
{
    get<Box>("tabs")->setLayout({.kind = Layout::COLUMN, .gap = 8});
    for (int tab = 1; tab <= ExchangeShopModel::TABS; ++tab) {
        Control* button = get(text("tabs.btn", tab));
        button->setVisible(std::ranges::count(tabs, tab));
        button->setInLayout(button->visible());
    }
    _tabs.setSelected(selected - 1);
}

void ExchangeShopView::updateInfo(std::vector<ExchangeShopCellVO*> offers, BagVO* token)
{
    _offers = std::move(offers);
    _pager->setMaxPage(1); // back to the first
    _pager->setMaxPage(int((_offers.size() + _cells.size() - 1) / _cells.size()));
    showPage();

    if (_token->vo()) _token->vo()->signal.remove(this, &ExchangeShopView::showToken);
    _token->setVo(token);
    get("token")->setVisible(token);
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
    for (size_t at = size_t(_pager->currPage() - 1) * _cells.size(); ExchangeShopCell * cell : _cells)
        cell->show(at < _offers.size() ? _offers[at++] : nullptr);
    get("nothing")->setVisible(_offers.empty());
}

}
