/*
 * Draws the star tab: the growth at the present star and at the next, and below it the price or
 * the reason why there is none. showHero() writes the growth itself and then dispatches
 * TYPE_STATE_CHANGE, which the mediator answers with showPrice(), as only the mediator knows the
 * limit. awakens() decides in both places between the wording for stars and that for awakenings.
 */
#include "game/features/training/HerosTrainStarView.h"

#include "engine/display/TapFilter.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/widgets/Growth.h"
#include "game/toolkit/widgets/HeroFace.h"
#include "game/toolkit/widgets/MaterialSlot.h"

namespace game::training
{

using namespace engine;
using heroes::HeroVO;

// The change comes at STARS itself: a hero with one star fewer still gains a star, a hero with
// exactly STARS awakens.
static bool awakens(const HeroVO& hero)
{
    return hero.heroStar() >= widgets::HeroFace::STARS;
}

static void showGrowth(Control& group, const HeroVO& hero, const tables::TBLPropHeroStarVO& row)
{
    const int prop = hero.entity.mainProp;
    // Every main property other than the two named here takes its growth from incPropInte.
    const int main = prop == PlayerType::PROF_ATTR_STRE   ? row.incPropStre
                     : prop == PlayerType::PROF_ATTR_DEXT ? row.incPropDext
                                                          : row.incPropInte;
    widgets::Growth{main, row.incPropEndu, row.incAttackSpeed, row.incAttackMin, row.incAttackMax}.write(group, prop, hero.level());
    const auto title = [&group](const char* name) { return ui::CindralUIParser::getControlByName(&group, name); };
    Control *starTitle = title("scr1"), *awakenTitle = title("scr2");
    // A group that lacks either title keeps the visibility it has.
    if (!starTitle || !awakenTitle) return;
    starTitle->setVisible(!awakens(hero));
    awakenTitle->setVisible(awakens(hero));
}

void HerosTrainStarView::addToStage()
{
    buildPage("uihero_star", "powerbg.value", 67, "heroSkin");
    _stones = widgets::MaterialSlot::in(*get("item1"));
    _silver = widgets::MaterialSlot::in(*get("item2"));
    // Both buttons send the same signal, since showPrice() shows at most one of them.
    press("btnUpgrade1", ViewSignal::TYPE_BTN_UPGRADE);
    press("btnUpgrade2", ViewSignal::TYPE_BTN_UPGRADE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainStarView::showHero(HeroVO& hero)
{
    showGrowth(*get("currProp"), hero, *hero.tblPropHeroStarVO);
    showGrowth(*get("nextProp"), hero, *hero.tblPropHeroStarNextVO);
    signal.dispatch(ViewSignal::TYPE_STATE_CHANGE);
}

void HerosTrainStarView::heroChanged(HeroVO& hero, int code)
{
    if (code == VOSignal::TYPE_HERO_STAR_CHANGE) dropQuickTaps(); // the next star has another price
    // The level matters as well, because showGrowth() passes it on to the growth it writes.
    if (code == VOSignal::TYPE_HERO_STAR_CHANGE || code == VOSignal::TYPE_LEVEL) showHero(hero);
}

void HerosTrainStarView::showPrice(const HeroVO& hero, const std::string& limit)
{
    // An empty `limit` shows one button and both price slots; any other text hides these and
    // appears instead.
    const bool open = limit.empty();
    write("upgradeLimit", limit);
    get("upgradeLimit")->setVisible(!open);
    get("btnUpgrade1")->setVisible(open && !awakens(hero));
    get("btnUpgrade2")->setVisible(open && awakens(hero));
    _stones->setItem(hero.itemUpgradeStar, hero.tblPropHeroStarVO->upgradeStarItemNeedNum);
    _silver->setSilver(hero.tblPropHeroStarVO->upgradeStarNeedCoin);
    for (auto* slot : {_stones, _silver}) slot->show(open);
}

}
