#pragma once
#include "engine/base/Listener.h"

#include <array>
#include <vector>

namespace engine
{
class Control;
}
namespace game::battle
{
class BattleSoldierVO;
}
namespace game::cells
{
class HeadCell2;
}

namespace game::widgets
{

// One side of a battle: five heads, which fill the controls "pos1" to "pos5" of a layout.
class BattleTeam
{
public:
    using Soldiers = std::vector<battle::BattleSoldierVO*>;

    void setBox(engine::Control& box);
    void updateSoldier(const Soldiers& soldiers); // the first five; null leaves a slot empty

private:
    std::array<engine::Weak<cells::HeadCell2>, 5> _cells;
};

}
