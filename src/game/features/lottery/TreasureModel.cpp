/*
 * Sets up two lotteries that differ only in their settings, and turns a purchase into a request
 * and its reply into results on the prizes. offer() tells what a button costs, request() clears
 * the last results and sends the purchase, and take() adds what the reply lists to the entries
 * that prizes() has built. prizes() must therefore have run before a reply comes, or take() finds
 * no entry to add to.
 */
#include "game/features/lottery/TreasureModel.h"

#include "game/mirror/ranks/RankingListModel.h"
#include "game/services/core/InstType.h"

namespace game::lottery
{

using namespace engine;
using network::GatewayReqSignal;
using tables::StcConstDefineModel;
using L = LotterySignal;

LuckyTurntableModel::LuckyTurntableModel()
    : TreasureModel({.rules = {&StcConstDefineModel::tempActivityDeadLine02, "寻宝", Milliseconds(1), L::TYPE_BUY_LUCKY_CANCEL,
                               L::TYPE_BUY_LUCKY_START, L::TYPE_BUY_LUCKY_FAILED, L::TYPE_BUY_LUCKY_SUCCESS},
                     .ticket = ItemType::TURNTABLE_TICKET,
                     .box = 112,
                     .forDiamonds = 6,
                     .forTickets = 6,
                     .note = InstType::LUCKY_TURNTABLE,
                     .request = GatewayReqSignal::TYPE_TREASURE_BUY_LUCKY})
{
}

DeepSeaTreasureModel::DeepSeaTreasureModel()
    : TreasureModel({.rules = {&StcConstDefineModel::tempActivityDeadLine01, "寻宝", Milliseconds(100), L::TYPE_BUY_DEEP_SEA_CANCEL,
                               L::TYPE_BUY_DEEP_SEA_START, L::TYPE_BUY_DEEP_SEA_FAILED, L::TYPE_BUY_DEEP_SEA_SUCCESS},
                     .ticket = ItemType::DEEP_SEA_TICKET,
                     .box = 108,
                     .forDiamonds = 4,
                     .forTickets = 5,
                     .note = InstType::DEEP_SEA_TREASURE,
                     .request = GatewayReqSignal::TYPE_TREASURE_BUY_DEEP_SEA})
{
}

const Prizes& TreasureModel::prizes()
{
    // Built on the first call and then kept, because the view holds pointers to these entries and
    // take() writes the results into them.
    if (_prizes.empty())
        for (const auto* row : _boxes->getItemsByBoxID(_settings.box)) _prizes.push_back({row, {row->itemId, row->itemNum}});
    return _prizes;
}

ranks::NoteItemListVO& TreasureModel::rank() const
{
    return *_ranks->getNoteItemByType(_settings.note);
}

void TreasureModel::requestRank()
{
    _requests->send(GatewayReqSignal::TYPE_REQUEST_NOTE_ITEM, {_settings.note, 1, 50});
}

LotteryModel::Offer TreasureModel::offer(int button) const
{
    const auto row = _prices->getItem(_settings.forDiamonds);
    // The ticket price comes from the ticket row and is for one draw; the rest comes from the
    // diamond row. At 2 tickets a draw, button 2 asks for 10 * 2 = 20.
    const int64_t each = _prices->getItem(_settings.forTickets)->costItemNum;
    if (button == 3) return {50, row->open50NeedBagSpace, 50 * each, row->rebateGold50};
    if (button == 2) return {10, row->open10NeedBagSpace, 10 * each, row->rebateGold10};
    return {1, row->open1NeedBagSpace, each, row->costGold};
}

void TreasureModel::request(int draws, bool withTickets)
{
    // take() adds to the counts, so wins of the last purchase would be counted again without this.
    for (TreasureVO& prize : _prizes) prize.result = {};
    _requests->send(_settings.request, {withTickets ? _settings.forTickets : _settings.forDiamonds, draws});
}

Record TreasureModel::take(const Record& reply)
{
    for (const Record& item : reply["getItems"].items()) {
        // An item listed twice adds up: counts of 2 and 3 give 5. If two prizes share an item, the
        // first one gets it all.
        const auto prize = std::ranges::find(_prizes, item["typeId"].integer(), [](const TreasureVO& p) { return p.tbl->itemId; });
        if (prize == _prizes.end()) continue;
        prize->result.name = item["name"].text();
        prize->result.itemCount += item["itemCount"].integer();
    }
    return {};
}

}
