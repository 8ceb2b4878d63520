#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/ranks/NoteItemListVO.h"
#include "game/mirror/ranks/RankingListVO.h"

#include <deque>

namespace game::network
{
class GatewayReqSignal;
class SessionSignal;
}
namespace game::tables
{
struct StcRankingListModel;
}

namespace game::ranks
{

// The rank lists and note lists by their names, and the boards of the ranking panel. To use a list, get its store (RankingListVO or
// NoteItemListVO), listen to it and ask the server (TYPE_REQUEST_RANK, TYPE_REQUEST_RANK_SECTION, TYPE_REQUEST_CROSS_RANK,
// TYPE_REQUEST_NOTE_ITEM); the reply is stored before the sender's callback runs. Stores are never replaced, only emptied by a logout.
class RankingListModel : public engine::Listener
{
public:
    RankingListModel();
    void initialize();

    // Null for an unknown name. The names of further rank lists become known when the server sends them.
    RankingListVO* getStoreByType(std::string_view rankName); // the list and the player's own rank
    RankVO* getRankByType(std::string_view rankName);
    PlayerRankVO* getPlayerRankByType(std::string_view rankName);
    NoteItemListVO* getNoteItemByType(std::string_view noteName);
    void setRequstRankData(const engine::Record& rankListData);
    void setNoteItemData(const engine::Record& noteListData);

    void initRankingData();                               // builds the boards, once
    void getRankInfo();                                   // fetches the boards, each when the one before has arrived
    std::vector<RankingListVO*> getRankingByTab(int tab); // the tab's boards that are open today; tabs count from 1
    void setRankData(const engine::Record& rankListData, const engine::Payload& rankName);

    void clearForLogout();

private:
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<tables::StcRankingListModel> _table;
    std::map<std::string, RankingListVO, std::less<>> _dicRank;
    std::map<std::string, NoteItemListVO, std::less<>> _dicNoteItem;
    std::deque<RankingListVO> _boards; // in the order of the table
    size_t _nextBoard = 0;
};

}
