/*
 * Builds the shop's offers from the exchange table, groups them by tab, and checks an exchange
 * before it asks the server for it. getShowTabs() has to run first: it fills _dicList, which
 * getOpenOffers() and getToken() merely read. refresh() then keeps the use counts and limits in
 * step with the player's records.
 */
#include "game/features/shop/ExchangeShopModel.h"

#include "engine/base/Text.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::shop
{

using namespace engine;

void ExchangeShopModel::initialize()
{
    // Use counts come from the first record and limits from the second, so a change of either
    // calls for a refresh. Before the offers exist it loops over nothing.
    for (VOBase* record : std::initializer_list<VOBase*>{_player->dailyExchangeLst, _player->vip})
        record->signal.add(this, [this](int, const Payload&) { refresh(); });
}

void ExchangeShopModel::initAllData()
{
    // The offers are built once. Callers hold raw pointers to them, which a rebuild would leave
    // dangling.
    if (!_dicList.empty()) return;
    for (const tables::TBLItemExchangeVO& row : _rows->getAllItems())
        if (row.srcItemId > 0 && row.destItemId > 0)
            _dicList[row.exchangeType].push_back(std::make_unique<ExchangeShopCellVO>(row, *_cells));
    // Stable, so offers with an equal sortId keep the order of the table.
    for (auto& [tab, offers] : _dicList) std::ranges::stable_sort(offers, {}, [](const auto& offer) { return offer->tbl->sortId; });
}

void ExchangeShopModel::refresh()
{
    for (const auto& [tab, offers] : _dicList)
        for (const auto& offer : offers) {
            offer->useCount = std::max(_player->dailyExchangeLst->getUseCount(offer->tbl->id), 0);
            offer->limit = offer->tbl->dayLimitVip[_player->vip->vip()];
        }
}

std::vector<int> ExchangeShopModel::getShowTabs()
{
    initAllData();
    refresh();
    std::vector<int> tabs;
    // The map runs in ascending order, which sorts the result. One offer that may show its tab is
    // enough.
    for (const auto& [tab, offers] : _dicList)
        if (tab >= 1 && tab <= TABS && std::ranges::any_of(offers, [](const auto& offer) { return offer->tbl->getCanShowTab(); }))
            tabs.push_back(tab);
    return tabs;
}

ExchangeShopModel::Offers ExchangeShopModel::getOpenOffers(int tab) const
{
    Offers open;
    if (const auto offers = _dicList.find(tab); offers != _dicList.end())
        for (const auto& offer : offers->second)
            if (offer->tbl->openTime <= _player->logon->openTime()) open.push_back(offer.get());
    return open;
}

BagVO* ExchangeShopModel::getToken(int tab) const
{
    const auto offers = _dicList.find(tab);
    if (offers == _dicList.end() || std::ranges::none_of(offers->second, [](const auto& offer) { return offer->tbl->showToken == 1; }))
        return nullptr;
    // The first offer by sortId stands for the whole tab. The list can't be empty, since a tab
    // enters the map together with its first offer.
    return offers->second.front()->srcItem;
}

void ExchangeShopModel::exchange(const ExchangeShopCellVO& offer, int count)
{
    const tables::TBLItemExchangeVO& row = *offer.tbl;
    // The first check that fails ends the call with its message. A showVip of 0 asks for no level.
    if (row.showVip > 0 && row.showVip > _player->vip->vip()) return _flyWords->toast(text("达到VIP", row.showVip, "可兑换"));
    if (offer.getCanExchangeCount() < count) return _flyWords->toast("缺少道具，无法兑换!");
    if (!_bag->hasRoomFor(1, "背包已满，请先整理")) return;
    // A limit of 0 or less means no limit. With a limit of 5, a use count of 5 is refused.
    if (offer.limit() > 0 && offer.useCount() >= offer.limit()) return _flyWords->toast("今日兑换次数已达上限，请明日再来！");
    // Widened before the product, which could exceed an int.
    const Record gain =
        Record::map({{"name", std::string(offer.destItem->tbl->getName())}, {"itemCount", int64_t(row.destItemNum) * count}});
    _requests->send(network::GatewayReqSignal::TYPE_ITEM_EXCHANGE, {row.id, count}, {}, gain);
}

void ExchangeShopModel::exchangeSuccess(const Record&, const Payload& gain)
{
    if (gain.isMap()) _gains->flyGetItem(Record::list({gain}));
}

}
