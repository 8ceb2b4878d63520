#pragma once
#include "game/mirror/state/BagVO.h"

namespace game::player
{

// A piece of the player's equipment that is polished and refined.
class StrengthenEquipVO : public VOBase
{
public:
    engine::Weak<BagVO> bagVO; // the cell or slot that holds it
};

}
