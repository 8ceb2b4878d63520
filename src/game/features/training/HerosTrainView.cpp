/*
 * Builds the training panel and keeps it in step with the hero that the mediator chooses. follow()
 * is the one entry for a change of hero: it points the red dots at that hero's flags, moves the
 * subscription over and sets the star tab's skin. Later changes of the star arrive through
 * onHero().
 */
#include "game/features/training/HerosTrainView.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/HeroFace.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::training
{

using namespace engine;

void HerosTrainView::addToStage()
{
    build("uihero_base");
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("btnArrowLeft", ViewSignal::TYPE_BTN_ARROW_LEFT);
    press("btnArrowRight", ViewSignal::TYPE_BTN_ARROW_RIGHT);
    // The names tie the parts together: follow() finds the dots by them, and the pages are wired
    // under the same ones. The button numbers do not follow the order, as STAR sits on "tab9",
    // which updateButtonSkin() relies on.
    host(ui::UILayerSignal::TYPE_SHOW_HERO_TRAIN, {{"LEVELUP", "tab1"},
                                                   {"SKILL", "tab2", REPORTS},
                                                   {"WEAPON", "tab3", UNGUIDED},
                                                   {"WING", "tab4", UNGUIDED},
                                                   {"EQUIPMENT", "tab5", REPORTS},
                                                   {"FRUIT", "tab6", REPORTS},
                                                   {"STAR", "tab9", REPORTS},
                                                   {"RUNE", "tab7", REPORTS}});
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainView::changeTabbar(int index)
{
    showPage(index);
    // A negative shownIndex() means that no page came up for `index`, as with the -1 that stands
    // for no wish.
    if (shownIndex() < 0) showPage(0);
}

void HerosTrainView::follow(heroes::HeroVO& hero)
{
    const heroes::GuideHeroVO& can = *hero.guideVO;
    // The dots hold pointers to the flags of one hero, so all of them must be set anew for the
    // next.
    dot("LEVELUP").follow(&can.canUpgrade);
    dot("SKILL").follow(&can.canSkill);
    dot("WEAPON").follow(&can.canWonder);
    dot("WING").follow(&can.canWing);
    dot("EQUIPMENT").follow(&can.canEquipment);
    dot("FRUIT").follow(&can.canDevilFruit);
    dot("STAR").follow(&can.canStar);
    dot("RUNE").follow(&can.canRune);

    // Without this, a hero shown earlier would still call onHero(), which reads the new `_hero`.
    // The test is needed for the first call, and for a hero that is gone.
    if (_hero) _hero->signal.remove(this, &HerosTrainView::onHero);
    _hero = &hero;
    hero.signal.add(this, &HerosTrainView::onHero);
    updateButtonSkin(hero);
}

void HerosTrainView::onHero(int code, const Payload&)
{
    if (code == VOSignal::TYPE_HERO_STAR_CHANGE) updateButtonSkin(*_hero);
}

// With all stars lit, the next steps are awakenings.
void HerosTrainView::updateButtonSkin(const heroes::HeroVO& hero)
{
    const std::string tab = hero.heroStar() < widgets::HeroFace::STARS ? "panels/hero/tab7" : "panels/hero/tab8";
    // Below STARS the disabled state gets "panels/hero/tab7_hover" and the other three get
    // "panels/hero/tab7_down". A skin that is no AsyncImage is passed over.
    for (const Button::State state : {Button::UP, Button::DOWN, Button::HOVER, Button::DISABLED})
        if (auto* skin = dynamic_cast<ui::AsyncImage*>(get<Button>("tab9")->skin(state)))
            skin->setTextureByIndex(tab + (state == Button::DISABLED ? "_hover" : "_down")); // the selected tab is the disabled one
}

}
