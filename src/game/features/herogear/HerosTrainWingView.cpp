/*
 * Adds to the growth page a wing whose looks can be leafed through. The arrows and the hero's data
 * all end in showLook, which limits the number, stores it in _look and draws it. A new hero or a
 * new wing quality brings the page back to the look the hero has.
 */
#include "game/features/herogear/HerosTrainWingView.h"

#include "engine/base/Text.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::herogear
{

using namespace engine;

void HerosTrainWingView::buildPicture()
{
    _clip = place<ui::EffectMovieClip>("showDetail.pic");
    get("showDetail.pic")->setIndex(_clip, 0); // beneath the success effect
    get("showDetail.pic")->setTouchable(false);
    // May ask for look 0, which showLook turns into 1.
    get<Button>("btnLeftArrow")->triggered.add(this, [this](Button&) { showLook(_look - 1); });
    get<Button>("btnRightArrow")->triggered.add(this, [this](Button&) { showLook(_look + 1); });
}

void HerosTrainWingView::showHero(heroes::HeroVO& hero)
{
    showLook(hero.entity.wing.wingQuality());
    GrowthTab::showHero(hero);
}

void HerosTrainWingView::heroChanged(heroes::HeroVO& hero, int code)
{
    GrowthTab::heroChanged(hero, code);
    if (code == VOSignal::TYPE_HERO_WING_QUALITY) showLook(hero.entity.wing.wingQuality());
}

void HerosTrainWingView::showLook(int look)
{
    if (!shownHero()) return;
    const GrowthStep quality = kind.step(*shownHero(), QUALITY);
    // The lower bound is applied last, so a limit of 0 still gives look 1. With a limit of 5, look
    // 6 becomes 5.
    _look = std::max(std::min(look, quality.limit), 1);
    // Level 0 counts as 1, so the first look is never locked.
    const bool locked = _look > std::max(quality.level, 1);
    picture("showDetail.name", text("panels/heroWing/name", _look));
    write("explain", text("进阶+", _look, "可解锁"));
    get("explain")->setVisible(locked);

    // A locked look shows only the first frame, a still image.
    _clip->frameStart = locked ? 0 : 1;
    _clip->frameEnd = locked ? 1 : -1;
    _clip->updateFrame(text("fly", _look));
}

}
