#pragma once
#include "game/tables/ActivityTables.h"

namespace game::guide
{

// The reward that the tutorial offers.
class GuideRewardModel
{
public:
    tables::Found<tables::TBLActiveDetailVO> showing; // the box of its activity, or none
};

}
