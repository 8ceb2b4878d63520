/*
 * Picks the name and picture of the weapon by the hero's card id and keeps the picture floating;
 * the growth itself is drawn by GrowthTab.
 */
#include "game/features/herogear/HerosTrainWeaponView.h"

#include "engine/base/Text.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/widgets/Floating.h"

namespace game::herogear
{

void HerosTrainWeaponView::buildPicture()
{
    widgets::keepFloating(*get("showDetail.pic"), 30);
}

void HerosTrainWeaponView::showHero(heroes::HeroVO& hero)
{
    picture("showDetail.name", engine::text("panels/heroWeapon/name", hero.heroCardId()));
    picture("showDetail.pic", engine::text("bigFiles/heroWeapon", hero.heroCardId()));
    GrowthTab::showHero(hero);
}

}
