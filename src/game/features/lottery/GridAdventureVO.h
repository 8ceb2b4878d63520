#pragma once
#include "game/mirror/state/VOBase.h"

namespace game::lottery
{

// Where the player stands in the grid adventure.
class GridAdventureVO : public VOBase
{
public:
    Field<int> value{this, VOSignal::TYPE_GRID_ADVENTURE_VALUE}; // the cell; 0 before the first
    Field<int> round{this, VOSignal::TYPE_GRID_ADVENTURE_ROUND}; // from 0
    Field<int> step{this, VOSignal::TYPE_GRID_ADVENTURE_STEP};

protected:
    void keys(Keys& k) override { k("step", step)("roundId", round)("curVal", value); }
};

}
