/*
 * Draws three ranks near the player's own and completes each opponent in two stages, first the row
 * of the rank list, then the lineup. updateTarget() makes the pick, and requestSectionSuccess()
 * moves it on as far as the data at hand allows, so it can be called again after each reply. The
 * state of a slot records what has been requested, and the callbacks in _pick end with the pick
 * they belong to.
 */
#include "game/features/arena/Matchmaker.h"

#include "engine/base/Clock.h"
#include "game/features/arena/ArenaRow.h"
#include "game/mirror/ranks/RankingListModel.h"

namespace game::arena
{

using engine::Record;
using network::GatewayReqSignal;

// _ranks is declared before the two references, so it is ready when they are bound.
Matchmaker::Matchmaker(const ArenaRow& arena)
    : _arena(arena), _ranking(*_ranks->getRankByType(arena.rankName)), _playerRank(*_ranks->getPlayerRankByType(arena.rankName))
{
}

// Gives three adjoining ranges just above the player, each about a tenth of the rank wide: rank 50
// has step 5 and gets 35-39, 40-44 and 45-49. The first player has nobody above and gets ranks
// below. Someone without a rank counts as standing just behind the list: with 100 entries that is
// 101, and the ranges run from 68 to 100.
std::array<Matchmaker::Range, 3> Matchmaker::ranges(int ownPlace, int listSize)
{
    // The clamp keeps the sums below within the range of int.
    const int last = std::clamp(listSize, 0, 1'000'000'000) + 1;
    const int place = ownPlace < 1 ? last : std::min(ownPlace, last);
    if (place == 1) return {{{2, 3}, {4, 5}, {6, 10}}};
    const int step = place > 5 ? std::max(2, (place + 9) / 10) : 1;
    const auto above = [=](int steps) { return Range{place - steps * step, place - (steps - 1) * step - 1}; };
    return {above(3), above(2), above(1)};
}

void Matchmaker::askPlace()
{
    _requests->send(GatewayReqSignal::TYPE_REQUEST_RANK, {_arena.rankName, 1, 1});
}

void Matchmaker::updateTarget(engine::Callback<> rowsArrived)
{
    if (rowsArrived) _rowsArrived = std::move(rowsArrived);
    if (_playerRank.rankId() == ranks::PlayerRankVO::UNKNOWN) return askPlace(); // its reply leads here again
    // Late replies to the former pick must not touch the slots filled below.
    _pick.endCallbacks();
    const auto from = ranges(_playerRank.rankId(), _ranking.itemCount);
    for (size_t i = 0; i < _slots.size(); ++i) {
        // Near the top a range can begin below 1: rank 6 has step 2, and its first range is 0 to
        // 1.
        _slots[i] = {.place = std::max(1, from[i].from + engine::Clock::random(from[i].to - from[i].from + 1))};
        _opponents[i].setRank(rivalAt(_slots[i].place));
    }
    requestSectionSuccess();
}

void Matchmaker::requestSectionSuccess()
{
    bool rowsDue = false;
    for (size_t i = 0; i < _slots.size(); ++i) {
        if (!_slots[i].place || _opponents[i].rankVO()) continue;
        if (const ranks::RankItemVO* row = rivalAt(_slots[i].place)) {
            _opponents[i].setRank(row);
            continue;
        }
        // While the list's size is unknown or zero the slot stays PICKED, so a later call can
        // still request the row.
        if (_slots[i].state == Slot::PICKED && _ranking.itemCount > 0) askRow(i);
        rowsDue |= _slots[i].state == Slot::ROW_ASKED; // only rows under way are waited for: the reply may have brought none
    }
    // Lineups wait until no row is under way. The state lets each slot request its lineup once per
    // pick.
    for (size_t i = 0; i < _slots.size() && !rowsDue; ++i)
        if (_opponents[i].rankVO() && _slots[i].state != Slot::LINEUP_ASKED) askLineup(i);
    // The callback is taken out before it runs, so it is called once and may itself start another
    // pick with a new one.
    if (!rowsDue) std::exchange(_rowsArrived, {})();
}

// After a win, the list may still have the player at the former rank.
const ranks::RankItemVO* Matchmaker::rivalAt(int place) const
{
    const ranks::RankItemVO* row = _ranking.at(place);
    return row && row->playerId != _playerRank.rankItem.playerId ? row : nullptr;
}

void Matchmaker::askRow(size_t slot)
{
    _slots[slot].state = Slot::ROW_ASKED;
    const auto stored = [this, slot](const Record&) {
        // The row may have come with another reply and the lineup be requested already; resetting
        // the state then would request it twice.
        if (_slots[slot].state == Slot::ROW_ASKED) _slots[slot].state = Slot::ROW_ANSWERED;
        _commands->doSignal(_arena.command.sectionSuccess, slot + 1);
    };
    _requests->send(GatewayReqSignal::TYPE_REQUEST_RANK_SECTION, {_arena.rankName, _slots[slot].place, _slots[slot].place},
                    {&_pick, stored});
}

void Matchmaker::askLineup(size_t slot)
{
    _slots[slot].state = Slot::LINEUP_ASKED;
    _requests->send(_arena.queryOpponent, {_opponents[slot].rankVO()->playerId},
                    {&_pick, [this, slot](const Record& reply) { _opponents[slot].setLineupInfo(reply["lineup"]); }});
}

void Matchmaker::renew()
{
    // This has to come first: it ends the callbacks in _pick, to which the request below adds its
    // own, and sets the place to 0, which that callback tests.
    dropPick();
    _ranking.clear();
    const auto pick = [this](const Record&) {
        if (!_slots[0].place) updateTarget(); // if the rank has changed, opponents have been picked already
    };
    _requests->send(GatewayReqSignal::TYPE_REQUEST_RANK, {_arena.rankName, 1, 1}, {&_pick, pick});
}

void Matchmaker::clearRank()
{
    _ranking.clear();
    askPlace();
}

void Matchmaker::clear()
{
    _ranks->getStoreByType(_arena.rankName)->forget();
    dropPick();
}

void Matchmaker::dropPick()
{
    _pick.endCallbacks();
    // Place 0 marks a slot without a pick, which requestSectionSuccess() passes over.
    _slots = {};
    for (OpponentVO& opponent : _opponents) opponent.setRank(nullptr);
}

}
