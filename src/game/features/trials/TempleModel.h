#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/BagVO.h"

#include <deque>

namespace game::tables
{
struct TBLInsFaithTempleVO;
struct TBLRankRewardVO;
}

namespace game::trials
{

class TempleSignal;

// One reward for a rank on the server's damage list. `bagVO` has the count for the player's rank.
struct TempleRewardVO {
    const tables::TBLRankRewardVO* tblRankRewardVO = nullptr;
    BagVO bagVO;
};

// The temple of faith on this day: its boss, its rewards and its hours. What the tables lack is null, or left out.
class TempleModel : public engine::Listener
{
public:
    using Rewards = std::deque<TempleRewardVO>;
    static constexpr size_t REWARDS = 4;

    const tables::TBLInsFaithTempleVO* bossInfo = nullptr;
    Rewards vecReward;
    bool hasCross = false; // the server has a cross-server list; false until it has answered

    void initBossInfo(); // loads boss and rewards of the server's current day
    bool isOpen() const; // by the server's clock
    void crossQueryReturn(const engine::Record& reply);
    void clearForLogout() // rewards and lists differ by server
    {
        _day = -1;
        hasCross = false;
    }

private:
    engine::Inject<TempleSignal> _signal;
    int _day = -1; // of the month
};

}
