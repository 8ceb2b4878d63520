/*
 * Takes a draw from the button to the server's reply. buy() checks the deadline, the room in the
 * bag, the tickets and then the diamonds; start() sets the screen going and sends the request
 * after a delay; buyReturn() turns the reply into success or failed. Derived classes supply the
 * price, the request and the result's payload.
 */
#include "game/features/lottery/LotteryModel.h"

#include "engine/base/Text.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::lottery
{

using namespace engine;
using guide::GuideCmdSignal;

BagVO& LotteryModel::ticket() const
{
    return *_cells->getItemsByTypeId(std::max(ticketId(), 1)); // never null: type 1 stands in if the constants name no ticket
}

int LotteryModel::tickets() const
{
    return ticket().exist() ? ticket().itemCount() : 0;
}

void LotteryModel::buy(int button)
{
    if (_clock->date() > std::invoke(rules.deadline, *_constants)) return AlertMsg::show("非活动时间");
    const Offer price = offer(button);
    if (!_bag->hasRoomReserved(price.freeCells, price.mark)) return _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    // Tickets pay for the whole draw or for none of it: with 4 tickets, a draw that needs 5 is
    // paid with diamonds alone.
    if (ticket().exist() && tickets() >= price.tickets) return start(price.draws, true);
    if (_money->diamonds() < double(price.diamonds)) return AlertMsg::show(text("缺少道具或钻石，无法", rules.verb, "！"));
    if (_skipsQuestion) return start(price.draws, false);
    ask(price);
}

void LotteryModel::ask(const Offer& price)
{
    // `draws` is copied, because the offer is a local of buy() and is gone when the player
    // answers. The checkbox is remembered only if the player confirms.
    const auto confirmed = [this, draws = price.draws](bool checked) {
        _skipsQuestion = checked;
        start(draws, false);
    };
    AlertMsg::show(text("没有足够的道具,是否消耗", price.diamonds, "钻石", rules.verb, "?"), {&_purchase, confirmed},
                   {&_purchase, [this](bool) { _signal->dispatch(rules.cancel); }}, true, "本次登录不再提示");
}

void LotteryModel::start(int draws, bool withTickets)
{
    // The screen starts before the request is sent, so its time-out for the reply includes this
    // delay.
    _signal->dispatch(rules.start);
    _purchase.after(rules.delay, [this, draws, withTickets] {
        request(draws, withTickets);
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING);
    });
}

void LotteryModel::buyReturn(const Record& reply)
{
    const int64_t code = reply["code"].integer();
    if (code == network::GatewayType::ROUTE_RETURN_OK) return _signal->dispatch(rules.success, take(reply));
    // Only this code brings a message, but every code other than OK ends in the failed signal, so
    // that the screen stops waiting.
    if (code == network::GatewayType::ROUTE_RETURN_FAIL) AlertMsg::show(text("购买失败:", reply["subCode"].integer()));
    _signal->dispatch(rules.failed);
}

void LotteryModel::clearForLogout()
{
    _skipsQuestion = visited = false;
    // Drops an open question or a delayed request, which would otherwise act after the logout.
    _purchase.endCallbacks();
}

}
