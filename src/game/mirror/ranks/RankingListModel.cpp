/*
 * Holds the rank lists and note lists by name, and fetches the boards of the ranking panel one
 * after another. Replies for named lists go straight into their stores. The boards form a chain:
 * getRankInfo sends one request, setRankData stores the reply and calls getRankInfo again, until
 * _nextBoard reaches the end. initRankingData must have built the boards before, or there is
 * nothing to fetch.
 */
#include "game/mirror/ranks/RankingListModel.h"

#include "game/mirror/player/PlayerRecords.h"
#include "game/services/core/InstType.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/RewardTables.h"

namespace game::ranks
{

using engine::Record;

// The maps compare with std::less<>, so a string_view is looked up without building a std::string.
template<class Stores>
static auto* storeOf(Stores& stores, std::string_view name)
{
    const auto store = stores.find(name);
    return store == stores.end() ? nullptr : &store->second;
}

RankingListModel::RankingListModel()
{
    using namespace InstType;
    // These stores exist from the start, so a view can listen to them before the first reply.
    for (const char* name : {FAITH_TEMPLE, FAITH_TEMPLE_CROSS, EMERALD_DREAM_1, EMERALD_DREAM_2, EMERALD_DREAM_3, HALLOWEEN_SURPRISE,
                             SAVIOR_TOWER, SAVIOR_TOWER_CROSS, ARENA_PLAYER_1X1, ARENA_HERO_5X5, ARENA_HERO_15X15})
        _dicRank.try_emplace(name);
    for (const char* name : {DEEP_SEA_TREASURE, LUCKY_TURNTABLE, HALLOWEEN_CANDY}) _dicNoteItem.try_emplace(name);
}

void RankingListModel::initialize()
{
    _session->add(this, [this](int code, const engine::Payload&) {
        if (code == network::SessionSignal::TYPE_CONNECTION_LOST) _nextBoard = 0; // the reply that starts the next request may be lost
        // Requests sent before the new connection was ready are lost: starts again.
        if (code == network::SessionSignal::TYPE_BAG_QUERIED && _nextBoard) {
            // A value other than 0 means that a chain was under way, so it begins again at the
            // first board.
            _nextBoard = 0;
            getRankInfo();
        }
    });
}

RankingListVO* RankingListModel::getStoreByType(std::string_view rankName)
{
    return storeOf(_dicRank, rankName);
}

RankVO* RankingListModel::getRankByType(std::string_view rankName)
{
    RankingListVO* store = getStoreByType(rankName);
    return store ? &store->rankVO : nullptr;
}

PlayerRankVO* RankingListModel::getPlayerRankByType(std::string_view rankName)
{
    RankingListVO* store = getStoreByType(rankName);
    return store ? &store->palyerRankVO : nullptr;
}

NoteItemListVO* RankingListModel::getNoteItemByType(std::string_view noteName)
{
    return storeOf(_dicNoteItem, noteName);
}

void RankingListModel::setRequstRankData(const Record& rankListData)
{
    // An unknown name gets a new store here, while a reply without a name is dropped.
    if (rankListData.has("rankName")) _dicRank.try_emplace(rankListData["rankName"].text()).first->second.parse(rankListData);
}

void RankingListModel::setNoteItemData(const Record& noteListData)
{
    // Unlike rank lists, notes with an unknown name are dropped.
    if (NoteItemListVO* store = getNoteItemByType(noteListData["noteName"].view())) store->parse(noteListData);
}

void RankingListModel::initRankingData()
{
    // getRankingByTab hands out pointers to the boards, and a second pass would add each of them
    // again.
    if (!_boards.empty()) return;
    for (const auto& row : _table->getAllItems()) _boards.emplace_back(&row);
}

// A refused request ends the chain of requests; the next call goes on after the refused board.
void RankingListModel::getRankInfo()
{
    constexpr int PLACES = 100;
    // With three boards the fourth call ends here and sets the index back, so a later call fetches
    // them all anew. Without boards it ends at once.
    if (_nextBoard == _boards.size()) {
        _nextBoard = 0;
        return;
    }
    const RankingListVO& board = _boards[_nextBoard];
    ++_nextBoard;
    _requests->send(network::GatewayReqSignal::TYPE_REQUEST_RANKING_LIST, {std::string_view(board.tbl->rankName), 1, PLACES});
}

void RankingListModel::setRankData(const Record& rankListData, const engine::Payload& rankName)
{
    for (RankingListVO& board : _boards)
        if (std::string_view(board.tbl->rankName) == rankName.view()) board.parse(rankListData);
    // Runs even if no board had that name, as the chain would stop otherwise.
    getRankInfo();
}

std::vector<RankingListVO*> RankingListModel::getRankingByTab(int tab)
{
    const double today = engine::Injector::current().get<player::LogonVO>().openTime();
    std::vector<RankingListVO*> open;
    // A board with an openTime of 8 is left out on day 7 and appears from day 8 on.
    for (RankingListVO& board : _boards)
        if (board.tbl->tabs == tab && board.tbl->openTime <= today) open.push_back(&board);
    std::ranges::stable_sort(open, {}, [](const RankingListVO* board) { return board->tbl->id; });
    return open;
}

void RankingListModel::clearForLogout()
{
    // Stores and boards stay in place, including those for names that the server added, so
    // pointers held by views remain valid. Nothing is announced.
    for (auto& [name, store] : _dicRank) store.forget();
    for (auto& [name, notes] : _dicNoteItem) notes.list = {};
    for (RankingListVO& board : _boards) board.forget();
    _nextBoard = 0;
}

}
