/*
 * Shows one hero at a time in a cell that can be handed another. setData() leaves the old hero's
 * signal, joins the new one's and draws; from then on onHero() redraws at the changes that it
 * lists. Taps go to the signal of the list together with the current hero. The cell holds that
 * hero weakly, and a tap without one is dropped.
 */
#include "game/features/roster/HerosCell.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::roster
{

using namespace engine;

static constexpr int USUAL_NEED = 5; // soul stones, if the table row has no number

HerosCell::HerosCell(ViewSignal& list)
{
    buildOnce("heroListComponent");
    _stones = place("progress.fills", ui::ControlFactory::progressBar(0, 0, false, false, 0, {3, 3, 3, 3}));
    _dot = widgets::RedDot::in(*get("btnTrain.dot"));
    press("btnSummon", ViewSignal::TYPE_BTN_SUMMON);
    press("btnCheck", ViewSignal::TYPE_BTN_CHECK);
    press("btnSource", ViewSignal::TYPE_BTN_SOURCE);
    press("btnTrain", ViewSignal::TYPE_BTN_TRAIN);
    // The hero is looked up at the moment of the tap, since the cell may have changed hands by
    // then. `list` is held by reference and must outlive the cell.
    signal.add(this, [this, &list](int code, const Payload&) {
        if (_hero) list.dispatch(code, _hero.get());
    });
}

void HerosCell::setData(heroes::HeroVO* hero)
{
    // Otherwise the former hero would go on calling onHero(), which dereferences _hero, and that
    // is null in an emptied cell.
    if (_hero) _hero->signal.remove(this, &HerosCell::onHero);
    _hero = hero;
    setVisible(hero);
    // Stands before the return, so that a hidden cell stops following the former hero's dot.
    _dot->follow(hero ? &hero->guideVO->showDot : nullptr);
    if (!hero) return;
    hero->signal.add(this, &HerosCell::onHero);
    showHero(*hero);
}

void HerosCell::onHero(int code, const Payload&)
{
    switch (code) {
    case VOSignal::TYPE_LEVEL:
    case VOSignal::TYPE_PEAK_LEVEL:
    case VOSignal::TYPE_POWER:
    case VOSignal::TYPE_HERO_STAR_CHANGE:
    case VOSignal::TYPE_HERO_QUALITY_CHANGE:
    // A new count of soul stones alone alters the text, the bar and the choice of button, so the
    // whole cell is drawn again.
    case VOSignal::TYPE_HERO_STAR_ITEM_CHANGE: showHero(*_hero);
    }
}

void HerosCell::showHero(const heroes::HeroVO& hero)
{
    const tables::TBLPropHeroStarVO& row = *hero.tblPropHeroStarVO;
    const bool summoned = hero.summoned;
    picture("heroInfo", text("heros/head/", hero.heroCardId()));
    // A hero not yet summoned gets frame 1 and the star of its table row. The clamps keep the
    // index within 1 to 5: a quality of 7 shows headframe5.
    picture("heroInfo.pic", text("panels/heroList/headframe", summoned ? std::clamp(hero.heroQuality(), 1, 5) : 1));
    picture("heroInfo.star", text("panels/heroList/star", std::clamp(summoned ? hero.heroStar() : row.defaultStar, 1, 5)));
    const auto badge = [this](const char* box, bool has, const std::string& index) {
        get(box)->setVisible(has);
        // Without a badge the index may name no real one, such as rarity0, so the picture is not
        // asked for.
        if (has) picture(box, index);
    };
    badge("heroInfo.rarity", row.isLegend > 0, text("panels/heroList/rarity", row.isLegend));
    badge("heroInfo.type", row.mainProp >= 1 && row.mainProp <= 3, text("panels/heroList/propType", row.mainProp));
    write("heroName", row.name);
    write("levelValue", hero.entity.expValue.strLevel());
    write("powerValue", text(hero.power()));
    for (const char* name : {"levelStr", "levelValue", "powerStr", "powerValue", "btnTrain", "btnCheck"}) get(name)->setVisible(summoned);
    for (const char* name : {"lock", "progress"}) get(name)->setVisible(!summoned);

    // A hero without a star item counts as having no stones.
    const int stones = hero.itemUpgradeStar ? hero.itemUpgradeStar->itemCount() : 0;
    // The fallback also keeps the division below from meeting a zero. If the row has 0, three
    // stones fill the bar to 0.6 and leave the source button on show; five bring the summon
    // button.
    const int need = row.summonItemNeedNum > 0 ? row.summonItemNeedNum : USUAL_NEED;
    write("progress.lbl", text(stones, "/", row.summonItemNeedNum));
    _stones->setValue(double(stones) / need);
    get("btnSummon")->setVisible(!summoned && stones >= need);
    get("btnSource")->setVisible(!summoned && stones < need);
}

}
