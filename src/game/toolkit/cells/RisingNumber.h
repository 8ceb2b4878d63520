#pragma once
#include "game/toolkit/ui/DigitalGroup.h"

namespace game::cells
{

// The life that a hit has taken or given, as a number that rises, fades and ends: layer->make<RisingNumber>(hit.damage, point)
class RisingNumber : public ui::DigitalGroup
{
public:
    explicit RisingNumber(double damage, engine::Point from = {}, engine::Point digit = {24, 32}); // damage below 0: a loss
};

}
