#pragma once
#include "game/toolkit/ui/DigitalGroup.h"

namespace game
{
class PowerVO;
}

namespace game::widgets
{

// The combat power of a hero or a profession: place<PowerDigits>("powerValue")->follow(&hero.entity.power)
class PowerDigits : public ui::DigitalGroup
{
public:
    PowerDigits() : DigitalGroup(17, 20) {}
    void follow(PowerVO* power); // shows it at once, and counts to each new value; null shows nothing

private:
    engine::Listener _following;
};

}
