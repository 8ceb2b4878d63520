#pragma once
#include "game/state/BagVO.h"

namespace game::growth
{

// A piece of the player's equipment that is polished and refined.
class StrengthenEquipVO : public VOBase
{
public:
    engine::Weak<BagVO> bagVO; // the cell or slot that holds it
};

}
