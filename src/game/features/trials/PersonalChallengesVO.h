#pragma once
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/state/RewardCells.h"

namespace game::player
{
class InstanceVO;
}
namespace game::tables
{
struct TBLInsHeartDevilVO;
}

namespace game::trials
{

// The daily challenge of one profession, at the tier of the player's peak level. It cannot be fought while instVO() is null.
class PersonalChallengesVO : public VOBase
{
public:
    explicit PersonalChallengesVO(int profession) : profession(profession) {}
    void init(int playerPeakLevel);
    player::InstanceVO* instVO() const; // null without a table row, or until the server has sent the record

    const int profession;
    int64_t peakLevel = 0; // the tier: 10, 20 ...
    const tables::TBLInsHeartDevilVO* tbl = nullptr;
    player::PlayerSkinDataVO skinVO; // the boss's, only to be shown
    RewardCells item;
};

}
