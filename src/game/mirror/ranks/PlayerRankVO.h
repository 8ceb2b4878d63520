#pragma once
#include "game/mirror/ranks/RankItemVO.h"
#include "game/mirror/state/VOBase.h"

namespace game::ranks
{

// The player's own rank in one rank list. Announces TYPE_PLAYER_RANK_CHANGE only if the rank changes, so a view that shows the score
// listens to the list too.
class PlayerRankVO : public VOBase
{
public:
    static constexpr int UNKNOWN = -1, UNRANKED = 0;

    Field<int> rankId{this, VOSignal::TYPE_PLAYER_RANK_CHANGE, UNKNOWN};
    RankItemVO rankItem;

    bool store(const engine::Record& playerRank); // silently; returns whether the rank has changed
};

}
