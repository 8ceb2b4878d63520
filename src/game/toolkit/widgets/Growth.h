#pragma once
#include <cstdint>

namespace engine
{
class Control;
}

namespace game::widgets
{

// The attributes that one step gives a fighter: a level at some star, or a peak level.
struct Growth {
    int main, endurance, speed, attackMin, attackMax;

    // What so many steps give, into the labels "prop1" to "prop5". `mainProp` is PlayerType::PROF_ATTR_STRE or its kin.
    void write(engine::Control& panel, int mainProp, int64_t steps) const;
};

}
