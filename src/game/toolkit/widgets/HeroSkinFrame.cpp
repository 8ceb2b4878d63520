/*
 * Combines a hero's portrait and attributes into one card that can be turned.
 */
#include "game/toolkit/widgets/HeroSkinFrame.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/widgets/HeroFace.h"

namespace game::widgets
{

HeroSkinFrame::HeroSkinFrame() : FlipCard(std::make_unique<HeroFace>(), "propDetail2") {}

void HeroSkinFrame::updateData(heroes::HeroVO& hero)
{
    // The cast holds because the constructor passes a HeroFace.
    static_cast<HeroFace&>(face()).updateData(hero);
    showAttributes(hero.entity);
}

}
