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

// Shows the clock of a battle in three controls of a layout: the minutes in "num1", the two digits of the seconds in "num2" and "num3".
// setBox() may be given another prefix than "num". It shows 0 while the clock is below zero.
class CountDown : public engine::Listener
{
public:
    void setBox(engine::Control& box, const std::string& name = "num");
    void setDigital(battle::BattleTimeVO* clock); // shows this clock from now on; null: the digits stay as they are
    void showSelf(bool show);

private:
    void onClock(int code, const engine::Payload& payload);
    void draw();

    engine::Weak<engine::Control> _box;
    engine::Weak<ui::DigitalGroup> _digits[3];
    engine::Weak<battle::BattleTimeVO> _clock;
};

}
