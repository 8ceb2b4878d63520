#pragma once
#include "game/mirror/ranks/PlayerRankVO.h"
#include "game/mirror/ranks/RankVO.h"

namespace game::tables
{
struct TBLRankingListVO;
}

namespace game::ranks
{

// A rank list with the player's own rank in it. Announces the changes of both. With a table row it is a board of the ranking panel.
class RankingListVO : public VOBase
{
public:
    explicit RankingListVO(const tables::TBLRankingListVO* row = nullptr);

    const tables::TBLRankingListVO* const tbl;
    RankVO rankVO;
    PlayerRankVO palyerRankVO;

    void parse(const engine::Record& rankListData) override; // stores both, then announces the list and the own rank
    std::string getValue(const RankItemVO& row) const;       // what the board shows of a row
    void forget();
};

}
