#pragma once
#include "game/features/arena/ArenaScreen.h"
#include "game/features/arena/OpponentVO.h"

namespace game
{
class BagVO;
}

namespace game::arena
{

// Base of the arenas' prepare screens: the player's rank with its reward, the tickets, and the opponents.
class PrepareView : public ArenaScreen
{
public:
    virtual void updateRankReward(const std::string& name, int place, BagVO* reward, int count);
    void updateCertificate(int tickets, int certificates); // the certificates are shown once the tickets are used up
    virtual void showOpponents(const Opponents& opponents, int cooldown) = 0;

protected:
    struct Controls {
        const char *layout, *help, *changeOpponents, *rewardCount;
        std::vector<std::string> counters;
    };
    void buildPrepare(Controls controls, int helpRow);

    void showCooldown(const std::string& label, int seconds);
    void showChallenge(const std::string& button, const OpponentVO& opponent, int cooldown);
    int64_t showHeads(const std::string& team, const OpponentVO::Heroes& heroes); // fills "hero01" to "hero05"; returns their total power

private:
    Controls _controls;
};

}
