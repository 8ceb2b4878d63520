#pragma once
#include "game/toolkit/ui/DigitalGroup.h"

namespace game::cells
{

// What a hit has done to somebody's life. It rises from its place, fades and ends: layer->make<RisingNumber>(hit.damage, point)
class RisingNumber : public ui::DigitalGroup
{
public:
    explicit RisingNumber(double damage, engine::Point from = {}, engine::Point digit = {24, 32}); // below 0 a loss
};

}
