#pragma once
#include "engine/controls/Box.h"

namespace game::trials
{

// The head of a shooter on its way to the boss: it rises towards the viewer, then strikes.
class TeamBattleCell : public engine::Box
{
public:
    static constexpr engine::Milliseconds FLIGHT{700}; // from the cell to the impact

    TeamBattleCell(const std::string& head, engine::Rect from);
    void rise(std::function<void()> done);
    void strike(); // removes itself shortly after the impact

private:
    struct Place {
        float x, y, z; // z: how far behind the stage; below 0 it is nearer, and larger
    };
    void fly(Place to, double seconds, engine::Point (*anglesAt)(Place), std::function<void()> done);

    Place _at;
};

}
