#pragma once
#include "game/toolkit/widgets/ReputationBadge.h"

namespace game::tables
{
struct TBLGrowUpBaseVO;
struct TBLReputationAssistVO;
}

namespace game::mainui
{

class MainUILayer;

// The badge of the player's reputation. It is hidden until the player's level is shown.
class Reputation
{
public:
    explicit Reputation(MainUILayer& screen);

    void hide();
    void showReputation(const tables::TBLReputationAssistVO& level);
    void updateProgress(const tables::TBLGrowUpBaseVO* step, int honor); // `step` is null at the highest level
    void showDot(bool show = true);

private:
    MainUILayer& _screen;
    widgets::ReputationBadge _badge;
};

}
