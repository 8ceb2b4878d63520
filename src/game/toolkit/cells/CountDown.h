#pragma once
#include "engine/base/Payload.h"

namespace engine
{
class Control;
}
namespace game::battle
{
class BattleTimeVO;
}
namespace game::ui
{
class DigitalGroup;
}

namespace game::cells
{

// Shows the clock of a battle in a box of a layout: the minutes in its box "num1", the two digits of the seconds in "num2" and
// "num3", or however these are named.
class CountDown : public engine::Listener
{
public:
    bool stopsAtZero = false; // where the clock runs on below it

    void setBox(engine::Control& box, const std::string& name = "num");
    void setDigital(battle::BattleTimeVO* clock); // follows it; null lets the digits stand
    void showSelf(bool show);

private:
    void onClock(int code, const engine::Payload& payload);
    void draw();

    engine::Weak<engine::Control> _box;
    engine::Weak<ui::DigitalGroup> _digits[3];
    engine::Weak<battle::BattleTimeVO> _clock;
};

}
