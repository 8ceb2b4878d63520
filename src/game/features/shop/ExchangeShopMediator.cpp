/*
 * Connects the exchange shop's screen to its model. Opening it chooses a tab and then lists that
 * tab's offers; a change of tab only lists again.
 */
#include "game/features/shop/ExchangeShopMediator.h"

#include "game/features/shop/ExchangeShopChooseCount.h"
#include "game/features/shop/ExchangeShopModel.h"
#include "game/services/core/Core.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::shop
{

void ExchangeShopMediator::initialize()
{
    _panels->close(ui::UILayerSignal::TYPE_SHOW_HERO_TRAIN); // it would cover this panel
}

void ExchangeShopMediator::onView(int code, const engine::Payload& payload)
{
    switch (code) {
    // The tabs come first, because showOffers() asks the view which one is selected.
    case ViewSignal::TYPE_ADDED_TO_STAGE: showTabs(); return showOffers();
    case ViewSignal::TYPE_TABBAR_CHANGE: return showOffers();
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(ui::UILayerSignal::TYPE_SHOW_SHOP);
    case ViewSignal::TYPE_BTN_EXCHANGE: {
        const auto* dialog = payload.as<ExchangeShopChooseCount>();
        return _model->exchange(dialog->offer, dialog->count());
    }
    }
}

void ExchangeShopMediator::showTabs()
{
    const std::vector<int> tabs = _model->getShowTabs();
    // The index counts from 0 and the tabs from 1, so 2 asks for tab 3. It is reset as it is read,
    // and thus serves one opening. If that tab is not shown, the first one is taken, or 0 when
    // there are none.
    const int wanted = std::exchange(Core::showIndex, 0) + 1;
    view->showTabs(tabs, std::ranges::count(tabs, wanted) ? wanted : tabs.empty() ? 0 : tabs.front());
}

void ExchangeShopMediator::showOffers()
{
    view->updateInfo(_model->getOpenOffers(view->selectedTab()), _model->getToken(view->selectedTab()));
}

}
