/*
 * Connects the quick-buy dialog with its model: the item's state goes to the view, and the
 * player's presses go back. What the dialog shows is decided once, when it reaches the stage.
 */
#include "game/features/shop/QuickBuyMediator.h"

#include "game/features/shop/QuickBuyModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/ui/PanelHop.h"

namespace game::shop
{

using namespace engine;

void QuickBuyMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return open();
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(ui::UILayerSignal::TYPE_SHOW_QUICK_BUY);
    case ViewSignal::TYPE_BTN_RECHARGE:
        return ui::hop(*_panels, ui::UILayerSignal::TYPE_SHOW_QUICK_BUY, ui::UILayerSignal::TYPE_SHOW_RECHARGE);
    case ViewSignal::TYPE_BTN_GET_WAY: return _model->goTo(payload.integer());
    // The count is read at the moment of the press, so the view alone keeps it.
    case ViewSignal::TYPE_BTN_BUY: return _model->buy(view->count());
    }
}

void QuickBuyMediator::open()
{
    // Returns before the listeners are added, since updatePrice() needs the count control that
    // showSale() makes.
    if (!_model->forSale()) return view->showRoutes(*_model->buyItem, *_model->tblItem);
    view->showSale(*_model->buyItem, *_model->tblItem, _model->forCoins(), _model->price());
    const auto update = [this](int, const Payload&) { view->updatePrice(_model->most(), _model->credit()); };
    // Diamonds, the credit used today and the VIP level's credit all feed most() or credit().
    for (VOBase* record : std::initializer_list<VOBase*>{_player->money, _player->counts, _player->vip}) record->signal.add(this, update);
    // Sets the first limits without waiting for a change.
    update(0, {});
}

}
