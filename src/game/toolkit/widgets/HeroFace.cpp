#include "game/toolkit/widgets/HeroFace.h"

#include "engine/base/Log.h"
#include "game/mirror/heroes/HeroVO.h"

namespace game::widgets
{

using engine::text;

static constexpr int STARS = 5; // from the sixth on the hero is awakened

HeroFace::HeroFace()
{
    buildOnce("skinHeroComponent");
}

void HeroFace::updateData(const heroes::HeroVO& hero)
{
    const int card = hero.heroCardId(), star = hero.heroStar();
    updateHead(text("bigFiles/skin_", card * 100));
    updateStar(star);
    updateAwaken(text("words/words/awaken_v_", std::max(star, STARS) - STARS));
    updateQuality(text("words/words/heroQuality", hero.heroQuality()));
    updateName(text("words/words/heroName", card));
}

void HeroFace::updateStar(int count)
{
    for (int i = 1; i <= STARS; ++i) picture(text("star", i), i <= count ? "commons/others/bigstar1" : "commons/others/bigstar0");
}

}
