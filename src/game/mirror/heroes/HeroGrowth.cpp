/*
 * Keeps a hero's weapon and wing in step with their tables and the bag. A record is read through
 * keys(), whose setters store the numbers; a field that changes calls changed(), which finds the
 * rows and material cells of the new step before listeners hear of it. The card is read first,
 * since rows are looked up by card and step. updateItems() repeats the look-ups without a change
 * of number. The wing also keeps which look is worn and which is on show.
 */
#include "game/mirror/heroes/HeroGrowth.h"

#include "game/mirror/state/BagCells.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::heroes
{

// Finds the rows of a level and of the next one; at the limit both are the same.
template<class Table, class Row>
static void find(Table& table, int card, int level, int limit, Found<Row>& now, Found<Row>& next)
{
    // With a limit of 30, level 29 gives rows 29 and 30, while level 30 gives row 30 twice.
    now = table.getItem(card, level);
    next = level < limit ? table.getItem(card, level + 1) : now;
}

void HeroWonderVO::keys(Keys& k)
{
    k("heroCardId", _card, [this](int card) { setCard(card); });
    k("wonderLevel", wonderLevel(), [this](int level) { setWonderLevel(level); });
    k("wonderQuality", _quality);
}

void HeroWonderVO::setCard(int heroCardId)
{
    if (heroCardId == _card) return;
    _card = heroCardId;
    // A step of -1 is still unknown, so there is no row to find yet; its first arrival binds it.
    if (wonderLevel() >= 0) bindLevel();
    if (wonderQuality() >= 0) bindQuality();
}

void HeroWonderVO::setWonderLevel(int level)
{
    // Compared before the store, which overwrites the old level. A first record that goes from -1
    // to 1 unlocks nothing.
    const bool unlocks = wonderLevel() == 0 && level == 1;
    _level = level;
    if (unlocks) changed(VOSignal::TYPE_HERO_WONDER_UNLOCK);
}

void HeroWonderVO::changed(int code)
{
    if (code == VOSignal::TYPE_HERO_WONDER_LEVEL) bindLevel();
    if (code == VOSignal::TYPE_HERO_WONDER_QUALITY) bindQuality();
    VOBase::changed(code);
}

void HeroWonderVO::bindLevel()
{
    find(*_levels, _card, wonderLevel(), _limits->HeroWonderLevelLimit(), tblLevel, tblNextLevel);
    itemStrength = _cells->getItemsByTypeId(tblLevel->itemId); // a missing row reads as zeros
    if (tblLevel) itemStrengthCoin = _cells->getItemCoin();
}

void HeroWonderVO::bindQuality()
{
    find(*_qualities, _card, wonderQuality(), _limits->HeroWonderQualityLimit(), tblQuality, tblNextQuality);
    itemQuality = _cells->getItemsByTypeId(tblQuality->itemId[1]);
    if (tblQuality) itemQualityCoin = _cells->getItemCoin();
}

void HeroWonderVO::updateItems()
{
    bindLevel();
    bindQuality();
    changed(VOSignal::TYPE_HERO_WONDER_VO);
}

void HeroWingVO::keys(Keys& k)
{
    k("heroCardId", _card, [this](int card) { setCard(card); });
    k("wingStar", wingStar(), [this](int star) { setWingStar(star); });
    k("wingQuality", wingQuality(), [this](int quality) { setWingQuality(quality); });
    k("wingPos", wingPos(), [this](int look) { updateWingPos(look); });
}

void HeroWingVO::setCard(int heroCardId)
{
    if (heroCardId == _card) return;
    _card = heroCardId;
    if (wingStar() >= 0) bindStar();
    if (wingQuality() >= 0) bindQuality();
}

void HeroWingVO::setWingStar(int star)
{
    const bool unlocks = wingStar() == 0 && star == 1;
    _star = star;
    if (unlocks) changed(VOSignal::TYPE_HERO_WING_UNLOCK);
}

void HeroWingVO::setWingQuality(int quality)
{
    // Clamped here, so that a quality beyond the limit is not looked up in the table.
    _quality = std::min(quality, _limits->HeroWingQualityLimit());
}

void HeroWingVO::changed(int code)
{
    if (code == VOSignal::TYPE_HERO_WING_STAR) bindStar();
    if (code == VOSignal::TYPE_HERO_WING_QUALITY) bindQuality();
    VOBase::changed(code);
}

void HeroWingVO::bindStar()
{
    find(*_stars, _card, wingStar(), _limits->HeroWingStarLimit(), tblStar, tblNextStar);
    itemStar = _cells->getItemsByTypeId(tblStar->itemId);
    itemStarCoin = _cells->getItemCoin();
}

void HeroWingVO::bindQuality()
{
    find(*_qualities, _card, wingQuality(), _limits->HeroWingQualityLimit(), tblQuality, tblNextQuality);
    itemQuality = _cells->getItemsByTypeId(tblQuality->itemId);
    itemQualityCoin = _cells->getItemCoin();
}

void HeroWingVO::updateItems()
{
    bindStar();
    bindQuality();
    changed(VOSignal::TYPE_HERO_WING_VO);
}

void HeroWingVO::updateWingPos(int look)
{
    if (look == _wingPos) return;
    // 0 stands for the first look. A newly worn look also replaces whatever setCurrShowWear() had
    // put on show.
    _wingPos = look ? look : 1;
    setCurrShowWear(_wingPos);
    changed(VOSignal::TYPE_HERO_WING_WEAR_POS_CHANGE);
}

void HeroWingVO::setCurrShowWear(int look)
{
    show(_currShowWear, look, VOSignal::TYPE_HERO_WING_SHOW_WEAR_CHANGE);
}

// A look beyond either end is announced too: the screen then shows the end again.
void HeroWingVO::show(int& shown, int look, int code)
{
    if (look == shown) return;
    // With a limit of 10 and look 10 on show, a request for 11 is stored as 10 and still
    // announced; 0 becomes 1.
    shown = look ? std::min(look, _limits->HeroWingQualityLimit()) : 1;
    changed(code);
}

}
