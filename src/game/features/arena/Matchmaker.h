#pragma once
#include "engine/base/Injector.h"
#include "game/features/arena/OpponentVO.h"

namespace game::network
{
class GatewayReqSignal;
}
namespace game::ranks
{
class PlayerRankVO;
class RankingListModel;
class RankVO;
}

namespace game::arena
{

class ArenaCmdSignal;
struct ArenaRow;

// Picks three opponents near the player's rank in one arena, and fetches their rows of the rank list and their lineups.
class Matchmaker : public engine::Listener
{
public:
    struct Range {
        int from, to;
        bool operator==(const Range&) const = default;
    };
    static std::array<Range, 3> ranges(int ownPlace, int listSize); // the ranks from which each opponent is picked; below 1 counts as 1

    explicit Matchmaker(const ArenaRow& arena);

    Opponents& opponents() { return _opponents; }
    ranks::PlayerRankVO& playerRank() const { return _playerRank; }

    // Picks new opponents. `rowsArrived` is called when their rows of the rank list are there.
    void updateTarget(engine::Callback<> rowsArrived = {});
    void requestSectionSuccess(); // requests what is still missing about the opponents
    void askPlace();
    void renew();     // requests the player's rank and picks anew: the old opponents may date from hours ago
    void clearRank(); // forgets the rank list and requests the player's rank; the opponents stay until the next pick
    void clear();     // forgets everything; new opponents are picked when the player's rank arrives

private:
    struct Slot {
        enum State { PICKED, ROW_ASKED, ROW_ANSWERED, LINEUP_ASKED };
        int place = 0;
        State state = PICKED;
    };
    void dropPick();
    const ranks::RankItemVO* rivalAt(int place) const; // null: its row has not arrived, or nobody holds it, or the player does
    void askRow(size_t slot);
    void askLineup(size_t slot);

    engine::Inject<ranks::RankingListModel> _ranks;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ArenaCmdSignal> _commands;
    const ArenaRow& _arena;
    ranks::RankVO& _ranking;
    ranks::PlayerRankVO& _playerRank;
    Opponents _opponents;
    std::array<Slot, 3> _slots;
    engine::Listener _pick;          // owns the callbacks of the current pick's requests: a new pick ends them
    engine::Callback<> _rowsArrived; // from updateTarget(); if another pick follows, it is called when the rows of that pick have arrived
};

}
