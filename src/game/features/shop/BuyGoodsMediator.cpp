/*
 * Runs a dialog that sells one kind of goods, described by view->goods. show() redraws the numbers
 * whenever the VIP level, the counts or the purchases change. buy() checks the allowance, the
 * price and the diamonds in that order before it sends the request. The reply is handled apart
 * from the dialog, which may be gone by then.
 */
#include "game/features/shop/BuyGoodsMediator.h"

#include "engine/display/TapFilter.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/PurchaseModel.h"
#include "game/services/core/GainLine.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/FlyWordModel.h"
#include "game/toolkit/widgets/Alerts.h"

namespace game::shop
{

using namespace engine;

void BuyGoodsMediator::initialize()
{
    _player->vip->signal.add(this, &BuyGoodsMediator::show);
    _player->counts->signal.add(this, &BuyGoodsMediator::show);
    _purchases->changed.add(this, [this] {
        dropQuickTaps(); // the next purchase has another price
        show();
    });
}

void BuyGoodsMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return show();
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(view->goods.panel);
    case ViewSignal::TYPE_BTN_GET: return buy();
    }
}

int BuyGoodsMediator::used() const
{
    // Kept at 0 or more, and one below the greatest int so that used() + 1 cannot overflow.
    return std::clamp(view->goods.used(*_player->counts), 0, std::numeric_limits<int>::max() - 1);
}

int BuyGoodsMediator::countToday() const
{
    return _purchases->countToday(view->goods.request.code, used());
}

int BuyGoodsMediator::allowance() const
{
    return view->goods.allowance(*_player->vip->tbl);
}

void BuyGoodsMediator::show(int, const Payload&)
{
    // The count shown leaves out orders under way, but the price includes them: with 3 counted and
    // 1 pending, the label says 3 and the price is that of the 5th purchase.
    view->updateData(used(), allowance(), view->goods.price(countToday() + 1));
}

void BuyGoodsMediator::buy()
{
    if (countToday() >= allowance()) return widgets::Alerts::offerRecharge("今日购买次数已用完,提高VIP等级可购买更多次数.");
    const auto price = view->goods.price(countToday() + 1);
    // Without a price for the next purchase there is nothing to order.
    if (!price) return;
    if (_player->money->diamonds() < price->costGold) return widgets::Alerts::offerRecharge("钻石不足.");
    // The gain is shown even if the dialog has closed before the reply.
    const auto onReply = [&goods = view->goods, gains = _gains.get(), dialog = Weak(this)](const Record& reply) {
        // The price comes from the index in the reply, not from the one computed before sending.
        // An amount of 500 with bangTimes 3 is shown as 1500; a missing or zero bangTimes counts
        // as 1.
        const auto bought = goods.price(reply["curIdx"].integer());
        if (reply["code"].integer() != network::GatewayType::ROUTE_RETURN_OK || !bought) return;
        const int times = std::max(reply["bangTimes"].integer(), 1);
        if (dialog) dialog->view->updateResult(*bought, times);
        gains->flyWord(gainLine(text(goods.name, " +", int64_t(bought->amount) * times), "  暴击倍数×", times));
    };
    // The request is tied to _gains and not to this mediator, so the reply still arrives after the
    // dialog closes.
    _requests->send(view->goods.request, {}, {_gains.get(), onReply});
}

}
