#pragma once
#include "game/toolkit/widgets/CardFace.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::widgets
{

// The front of a hero's card.
class HeroFace : public CardFace
{
public:
    static constexpr int STARS = 5; // from the sixth on the hero is awakened

    HeroFace() : CardFace("skinHeroComponent", STARS) {}
    void updateData(const heroes::HeroVO& hero);
};

}
