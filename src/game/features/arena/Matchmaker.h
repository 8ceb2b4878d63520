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

// Picks three opponents near the player's place in one arena, and fetches their rows and lineups.
class Matchmaker : public engine::Listener
{
public:
    struct Range {
        int from, to;
        bool operator==(const Range&) const = default;
    };
    static std::array<Range, 3> ranges(int ownPlace, int listSize); // to draw from; what falls below 1 counts as 1

    explicit Matchmaker(const ArenaRow& arena);

    Opponents& opponents() { return _opponents; }
    ranks::PlayerRankVO& playerRank() const { return _playerRank; }

    void updateTarget(engine::Callback<> drawn = {}); // picks anew; `drawn`: the server has told who stands there
    void requestSectionSuccess();                     // goes on with the present pick
    void askPlace();
    void renew();     // the place and the opponents, which may be hours old
    void clearRank(); // the rows grow old; the opponents stay until the next pick
    void clear();     // to begin anew: the next arrival of the place picks

private:
    struct Slot {
        enum State { PICKED, ROW_ASKED, ROW_ANSWERED, LINEUP_ASKED };
        int place = 0;
        State state = PICKED;
    };
    void dropPick();
    const ranks::RankItemVO* rivalAt(int place) const; // null: to be asked for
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
    engine::Listener _pick;    // owns the answers that are due: a new pick drops them
    engine::Callback<> _drawn; // a new pick does not: it is called when that one is complete
};

}
