/*
 * Draws the strength page and the quality page for the hero on show. addToStage() builds both
 * pages and then announces the tab. From then on a new hero, a change in the hero or a call from
 * the mediator leads to updatePages(), which asks `kind` for the step and its warning and rewrites
 * both pages, the hidden one too.
 */
#include "game/features/herogear/GrowthTab.h"

#include "engine/base/Text.h"
#include "engine/display/TapFilter.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::herogear
{

using namespace engine;
using widgets::MaterialSlot;

void GrowthTab::addToStage()
{
    buildPage(kind.layout, "power.value", kind.helpRow, "showDetail.pic");
    buildPicture();
    // The tab can come to the stage again, and buttons from the last time must not stay in the
    // group.
    _tabs.clearAll();
    buildLine(STRENGTH);
    buildLine(QUALITY);
    selectPage(STRENGTH);
    // This comes last because a hero given in answer is drawn through the pointers in _pages,
    // which buildLine() has to fill first.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void GrowthTab::buildLine(GrowthLine line)
{
    // The layout counts from 1, so STRENGTH (0) uses "growup1" and "tab1", and QUALITY (1) uses
    // "growup2" and "tab2".
    const std::string box = text("growup", line + 1), tab = text("tab", line + 1);
    _pages[line] = {box, place<ui::DigitalGroup>(text("showDetail.value", line + 1), 17, 20),
                    MaterialSlot::in(*get(box + ".item1"), MaterialSlot::BRIEF),
                    MaterialSlot::in(*get(box + ".item2"), MaterialSlot::BRIEF), widgets::RedDot::on(*get(tab))};
    press(box + ".btnUpgrade", line == STRENGTH ? ViewSignal::TYPE_BTN_STRENGTH : ViewSignal::TYPE_BTN_UPGRADE);
    _tabs.addButton(get<Button>(tab));
    get<Button>(tab)->triggered.add(this, [this, line](Button&) { selectPage(line); });
}

void GrowthTab::selectPage(int line)
{
    _tabs.setSelected(line);
    for (int i = 0; const Page& page : _pages) get(page.box)->setVisible(i++ == line);
}

void GrowthTab::showHero(heroes::HeroVO& hero)
{
    picture("showDetail.hero", text("heros/head/", hero.heroCardId()));
    updatePages();
}

void GrowthTab::heroChanged(heroes::HeroVO&, int code)
{
    switch (code) {
    case VOSignal::TYPE_HERO_WONDER_QUALITY:
    case VOSignal::TYPE_HERO_WING_QUALITY:
        dropQuickTaps(); // the next quality has another price
        [[fallthrough]];
    case VOSignal::TYPE_HERO_QUALITY_CHANGE:
    case VOSignal::TYPE_HERO_WONDER_LEVEL:
    case VOSignal::TYPE_HERO_WING_STAR: updatePages();
    }
}

void GrowthTab::updatePages()
{
    if (!shownHero()) return;
    updatePage(*shownHero(), STRENGTH);
    updatePage(*shownHero(), QUALITY);
}

void GrowthTab::updatePage(const heroes::HeroVO& hero, GrowthLine line)
{
    const Page& page = _pages[line];
    const GrowthStep step = kind.step(hero, line);
    // A negative level is shown as 0.
    page.level->start(std::max(step.level, 0));
    page.dot->follow(step.dot);
    // `next` is read at the index of `now`, so for a known step it needs at least as many cells.
    for (size_t i = 0; i < step.now.size(); ++i) {
        // For the weapon's quality page, attribute 0 goes to "prop2" and attribute 1 to "prop3".
        // On the strength page they go to "prop1" and "prop2".
        const size_t label = i + size_t(line == QUALITY ? kind.firstQualityLabel : 1);
        write(text(page.box, ".frame1.prop", label), step.level > 0 ? std::string(step.now[i]) : "");
        write(text(page.box, ".frame2.prop", label), step.known ? std::string(step.next[i]) : "");
    }

    // Two things disable the button: a warning, which is also displayed, or a missing table row,
    // which leaves the label hidden.
    const std::string warning = kind.warning(hero, line);
    const bool possible = step.known && warning.empty();
    write(page.box + ".upgradeLimit", warning);
    get(page.box + ".upgradeLimit")->setVisible(!warning.empty());
    get(page.box + ".btnUpgrade")->setEnabled(possible);
    page.material->setItem(step.material, step.itemNum);
    page.silver->setSilver(step.costCoin);
    page.material->show(possible);
    page.silver->show(possible);
}

}
