/*
 * Supplies the grid board's part of a purchase: the price behind each button, the request to the
 * server and the reading of its reply, while the base class decides whether and when they run. The
 * player's progress comes separately through initInfo, which parses it before it dispatches, so
 * that listeners find the new values.
 */
#include "game/features/lottery/LatticeBigAdventureModel.h"

#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/RewardTables.h"

namespace game::lottery
{

using namespace engine;
using network::GatewayReqSignal;
using L = LotterySignal;

// The last four codes must stand in the order of Rules: cancel, start, failed, success. They share
// one type, so a swap would still compile.
LatticeBigAdventureModel::LatticeBigAdventureModel()
    : LotteryModel({&tables::StcConstDefineModel::tempActivityDeadLine03, "冒险", Milliseconds(1), L::TYPE_BUY_BIG_ADVENTURE_CANCEL,
                    L::TYPE_BUY_BIG_ADVENTURE_START, L::TYPE_BUY_BIG_ADVENTURE_FAILED, L::TYPE_BUY_BIG_ADVENTURE_SUCCESS})
{
}

BagVO* LatticeBigAdventureModel::prize(int cell)
{
    // The order of the table's rows gives the cell numbers: the first row becomes cell 1. The list
    // is built once and survives a logout.
    if (_arrAdventure.empty())
        for (const auto& row : _board->allItems())
            _arrAdventure.push_back({RewardCells(row.itemId[1], row.itemNum[1]), RewardCells(row.itemId[2], row.itemNum[2])});
    // One unsigned comparison rejects both ends: cell 0 wraps to a huge index, and with 100 rows
    // cell 101 gives index 100.
    if (size_t(cell) - 1 >= _arrAdventure.size()) return nullptr;
    const bool later = gridAdventure.round() > 0 && _constants->gridAdventureRoundLimit() > 1;
    return _arrAdventure[size_t(cell) - 1][later].at(0);
}

void LatticeBigAdventureModel::requetData()
{
    _requests->send(GatewayReqSignal::TYPE_REQUEST_LATTICE_ADVENTURE);
}

void LatticeBigAdventureModel::initInfo(const Record& body)
{
    gridAdventure.parse(body["gridAdventure"]);
    _signal->dispatch(L::TYPE_BIG_ADVENTURE_INIT);
}

LotteryModel::Offer LatticeBigAdventureModel::offer(int button) const
{
    const int64_t diamonds = _constants->gridAdventureCostGold();
    // Any button but 2 gets the single draw. With a cost of 20, button 2 asks 5 tickets or 100
    // diamonds for five dice.
    return button == 2 ? Offer{5, 10, 5, 5 * diamonds, ""} : Offer{1, 3, 1, diamonds};
}

void LatticeBigAdventureModel::request(int moves, bool)
{
    _requests->send(GatewayReqSignal::TYPE_TREASURE_LATTICE_ADVENTURE, {moves});
}

// Anything but a list of dice counts as no result: then only the server's push moves the player.
Record LatticeBigAdventureModel::take(const Record& reply)
{
    const Record& dice = reply["diceList"];
    const auto isDie = [](const Record& die) { return die.integer() >= 1 && die.integer() <= 6; };
    // An empty list passes, since all_of holds for no elements; the view then ends the draw as if
    // there were no result.
    return dice.isList() && std::ranges::all_of(dice.items(), isDie) ? dice : Record();
}

void LatticeBigAdventureModel::clearForLogout()
{
    LotteryModel::clearForLogout();
    for (Field<int>* field : {&gridAdventure.value, &gridAdventure.round, &gridAdventure.step}) field->forget();
}

}
