/*
 * Draws a hero's rune slots and opens the popups that belong to them. addToStage builds the grids
 * and ties touches to signals, and showHero then fills each slot through showSlot. The view
 * decides nothing about runes: touches leave through `signal`, and the show methods are called
 * with data that is ready to display.
 */
#include "game/features/herogear/HerosTrainRuneView.h"

#include "engine/base/Text.h"
#include "game/features/herogear/RuneChoice.h"
#include "game/features/herogear/RuneCompose.h"
#include "game/features/herogear/RuneDetail.h"
#include "game/features/herogear/Runes.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::herogear
{

using namespace engine;
using heroes::RuneVO;

void HerosTrainRuneView::addToStage()
{
    buildPage("uihero_rune", "runeInfo.power.value", 72);
    for (int pos = 1; cells::ItemGrid * &slot : _slots) {
        const std::string box = text("runeInfo.pos", pos);
        slot = RuneFace::slotIn(*get(box + ".item"));
        slot->showQuality = false;
        // pos is captured by value, since the loop goes on counting. A reference would give each
        // slot the same number, and one that no longer exists.
        widgets::onTap(*get(box + ".item"), this, [this, pos] { signal.dispatch(ViewSignal::TYPE_RUNE_SHOW_INFO, pos); });
        widgets::onTap(*get(box + ".plus"), this, [this, pos] { signal.dispatch(ViewSignal::TYPE_RUNE_SHOW_EQUIP, pos); });
        ++pos;
    }
    press("runeInfo.btnUnload", ViewSignal::TYPE_BTN_DOWN_ALL);
    press("runeInfo.btnEquip", ViewSignal::TYPE_BTN_EQUIP_ALL);
    press("runeInfo.btnMix", ViewSignal::TYPE_BTN_COMPOSE);
    // Raised last, when the grids that showSlot fills already exist.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainRuneView::showHero(heroes::HeroVO& hero)
{
    picture("runeInfo.hero", text("heros/head/", hero.heroCardId()));
    // The frames are numbered 1 to 5: a quality of 0 takes the first, one of 7 the fifth.
    picture("runeInfo.hero.frame", text("panels/heroList/headframe", std::clamp(hero.heroQuality(), 1, 5)));
    // SLOTS must not exceed the eight entries of _slots, as showSlot doesn't check its index.
    for (int pos = 1; pos <= RuneVO::SLOTS; ++pos) showSlot(hero, pos);
}

void HerosTrainRuneView::heroChanged(heroes::HeroVO& hero, int code)
{
    // The quality matters here because the hero's frame depends on it.
    if (code == VOSignal::TYPE_HERO_RUNE_CHANGE || code == VOSignal::TYPE_HERO_QUALITY_CHANGE) showHero(hero);
}

// Tells three cases apart. A worn rune shows its name, value and icon. An empty slot shows the
// plus and the label of `next` with "+0". A slot that the hero doesn't have shows the plus too,
// but no attribute.
void HerosTrainRuneView::showSlot(const heroes::HeroVO& hero, int pos)
{
    const RuneVO* rune = runeSlot(hero, pos);
    const bool worn = rune && rune->id();
    const std::string box = text("runeInfo.pos", pos), row = text("runeProp.name", pos);
    write(row, worn ? std::string(rune->tbl->name) : text("符文位", pos, "：空"));
    write(row + ".prop", worn ? runeText(rune->tbl) : rune ? runeLabel(rune->next) + "+0" : "");
    get(box + ".item")->setVisible(worn);
    get(box + ".plus")->setVisible(!worn);
    _slots[size_t(pos - 1)]->setVo(worn ? rune->bagvo : nullptr);

    Control* arrow = get(box + ".arrow");
    arrow->endCallbacks(); // it still follows the previous hero's slot
    arrow->setVisible(false);
    // Just a worn slot can get the arrow, which then follows canRune until the slot is drawn
    // again.
    if (worn) rune->canRune.follow(arrow, [arrow](bool better) { arrow->setVisible(better); });
}

void HerosTrainRuneView::showDetail(int pos, BagVO* worn)
{
    openPopup<RuneDetail>()->updateInfo(pos, worn);
}

void HerosTrainRuneView::showReplace(int pos, const std::vector<BagVO*>& cells)
{
    openPopup<RuneChoice>()->updateInfo(pos, cells);
}

// The static_cast is sound because composeShow has just found the open popup to be a RuneCompose.
void HerosTrainRuneView::showCompsoe(std::vector<recipes::ComposeVO*> recipes)
{
    (composeShow() ? static_cast<RuneCompose*>(popup()) : openPopup<RuneCompose>())->updateInfo(std::move(recipes));
}

bool HerosTrainRuneView::replaceShow() const
{
    // With no popup open the cast of null gives null, which reads as false.
    return dynamic_cast<RuneChoice*>(popup());
}

bool HerosTrainRuneView::composeShow() const
{
    return dynamic_cast<RuneCompose*>(popup());
}

}
