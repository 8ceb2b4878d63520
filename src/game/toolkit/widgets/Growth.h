#pragma once
#include <cstdint>

namespace engine
{
class Control;
}

namespace game::widgets
{

// The attributes that a fighter gains with each step: a level (the gain depends on the stars) or a peak level.
struct Growth {
    int main, endurance, speed, attackMin, attackMax;

    // Writes what so many steps give into the labels "prop1" to "prop5". `mainProp` is a PlayerType::MainAttribute.
    void write(engine::Control& panel, int mainProp, int64_t steps) const;
};

}
