#pragma once
#include "game/toolkit/ui/StarLevel.h"

#include <map>

namespace game::tables
{
struct TBLGrowUpBaseVO;
struct TBLReputationAssistVO;
}
namespace game::ui
{
class EffectMovieClip;
}

namespace game::mainui
{

class MainUILayer;

// The badge of the player's reputation. It is hidden until the first level is shown.
class Reputation
{
public:
    explicit Reputation(MainUILayer& screen);

    void showReputation(const tables::TBLReputationAssistVO& level);
    void updateProgress(const tables::TBLGrowUpBaseVO& step, int honor);
    void showDot(bool show = true);

private:
    MainUILayer& _screen;
    ui::EffectMovieClip* _emblem;
    std::map<int, ui::StarLevel> _rows; // by the stars of a full one
};

}
