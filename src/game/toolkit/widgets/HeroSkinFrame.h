#pragma once
#include "game/toolkit/widgets/FlipCard.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::widgets
{

// A hero's card: place<HeroSkinFrame>("heroSkin")->updateData(hero). It does not follow the hero; its holder fills it again.
class HeroSkinFrame : public FlipCard
{
public:
    HeroSkinFrame();

    void updateData(heroes::HeroVO& hero); // both sides
};

}
