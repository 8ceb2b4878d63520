/*
 * Translates a hero's card, stars and quality into the pictures of a card's front.
 */
#include "game/toolkit/widgets/HeroFace.h"

#include "engine/base/Text.h"
#include "game/mirror/heroes/HeroVO.h"

namespace game::widgets
{

using engine::text;

void HeroFace::updateData(const heroes::HeroVO& hero)
{
    // Card 12 gives "skin_1200". The cast keeps the product from overflowing an int.
    updateHead(text("bigFiles/skin_", int64_t(hero.heroCardId()) * 100));
    updateLevel(hero.heroStar());
    updateQuality(text("words/words/heroQuality", hero.heroQuality()));
    updateName(text("words/words/heroName", hero.heroCardId()));
}

}
