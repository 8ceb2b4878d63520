#pragma once
#include "engine/base/Listener.h"

#include <string>

namespace engine
{
class Button;
class Control;
}
namespace game
{
class ViewSignal;
}
namespace game::player
{
class KillNumsVO;
}

namespace game::farm
{

class FightEfficiencyVO;

// The statistics of the idle farm, in a box that waits beyond the right edge until its arrow pulls it in.
class FarmDetail : public engine::Listener
{
public:
    // `owner` dispatches TYPE_BTN_ARROW_LEFT when the box begins to slide in, and TYPE_BTN_ARROW_RIGHT when it begins to slide out.
    FarmDetail(engine::Control& box, engine::Button& goLeft, engine::Button& goRight, ViewSignal& owner);

    void updateEfficiency(const FightEfficiencyVO& efficiency);
    void setKillNums(const player::KillNumsVO& kills);

private:
    void slide(bool in);
    void write(const char* label, const std::string& text);

    engine::Control& _box;
    engine::Button &_goLeft, &_goRight;
    ViewSignal& _owner;
};

}
