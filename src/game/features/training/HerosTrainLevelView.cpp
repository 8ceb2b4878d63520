/*
 * Builds the level tab and turns its buttons into signals for the mediator. A single press and the
 * automatic mode both go through feed(); the timer merely repeats it. The mode consists of
 * `_timer` and the visibility of two buttons, which startTimer() and stopTimer() change together.
 * The mediator calls stopTimer() too, when a feed is refused.
 */
#include "game/features/training/HerosTrainLevelView.h"

#include "engine/base/Text.h"
#include "engine/display/Stage.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/widgets/ExperienceBlock.h"
#include "game/toolkit/widgets/MaterialSlot.h"

namespace game::training
{

using namespace engine;

static constexpr widgets::Growth PEAK_GROWTH{.main = 2, .endurance = 5, .speed = 1, .attackMin = 8, .attackMax = 10};

void HerosTrainLevelView::addToStage()
{
    buildPage("uihero_levelup", "heroInfo.powerValue", 66, "heroSkin");
    _experience = make<widgets::ExperienceBlock>(*container(), PEAK_GROWTH);
    get<Button>("btnUpgrade")->triggered.add(this, [this](Button&) {
        stopTimer();
        feed();
    });
    get<Button>("btnAutoUpgrade")->triggered.add(this, [this](Button&) { startTimer(); });
    get<Button>("btnStop")->triggered.add(this, [this](Button&) { stopTimer(); });
    press("btn70", ViewSignal::TYPE_USE_SPECIAL_ITEM);
    // Listens to the whole stage, and keeps only where a touch began, not where it moved or ended.
    stage()->touched.add(this, [this](const Touch& touch) {
        if (touch.phase == Touch::BEGAN) _lastTouch = touch.position;
    });
    stopTimer();
    // Comes last, as the mediator answers with setItems() and updateSpecialItem(), which need the
    // controls built above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainLevelView::showHero(heroes::HeroVO& hero)
{
    write("heroInfo.name", hero.tblPropHeroStarVO->name);
    _experience->follow(hero.entity.expValue);
    _experience->setMainProp(hero.entity.mainProp);
}

void HerosTrainLevelView::heroChanged(heroes::HeroVO& hero, int code)
{
    if (code != VOSignal::TYPE_LEVEL && code != VOSignal::TYPE_PEAK_LEVEL && code != VOSignal::TYPE_POWER) return;
    showUpgradeSuccess(&hero);
    signal.dispatch(ViewSignal::TYPE_STATE_CHANGE);
}

void HerosTrainLevelView::setItems(const std::vector<BagVO*>& potions)
{
    // `n` is raised before use, so the first potion goes to "itemInfto.item1". Each potion needs a
    // control with its number.
    for (int n = 0; BagVO * potion : potions) widgets::MaterialSlot::in(*get(text("itemInfto.item", ++n)))->setItem(potion);
}

void HerosTrainLevelView::updateSpecialItem(bool offered)
{
    get("btn70")->setVisible(offered);
    get("btnUpgrade")->setVisible(!offered);
}

void HerosTrainLevelView::startTimer()
{
    // The id is overwritten below, and an earlier timer that still ran could then no longer be
    // stopped.
    stop(_timer);
    _timer = every(Milliseconds(200), &HerosTrainLevelView::feed);
    get("btnAutoUpgrade")->setVisible(false);
    get("btnStop")->setVisible(true);
    // Feeds without waiting for the first tick. It must stay last: if the mediator refuses during
    // this call, stopTimer() has to find the timer and buttons already set, or the mode would go
    // on after the refusal.
    feed();
}

void HerosTrainLevelView::stopTimer()
{
    stop(_timer);
    get("btnAutoUpgrade")->setVisible(true);
    get("btnStop")->setVisible(false);
}

}
