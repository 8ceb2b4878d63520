/*
 * Decides what can be done now with one hero, by comparing the hero's record with the bag, the
 * limits and the totals over the player's heroes. The queries keep no results, except that
 * canRune() also marks the slots. Two inputs must be prepared by the caller: `potions` for
 * canUpgrade(), and a call of readRunes() for canRune().
 */
#include "game/mirror/hints/HeroRules.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/SkillTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::hints
{

static constexpr int MAX_LEVEL = EmpiricalValueVO::MAX_LEVEL;
static constexpr int WONDER_QUALITY = 7, WING_QUALITY = 8; // a hero's qualities from which on its weapon and its wing are unlocked

bool skillCanRise(int skillLevel, int ownerLevel, int limit)
{
    // The skill's own level picks the cap. With an owner at level 40, below MAX_LEVEL, a skill at
    // 39 can rise and one at 40 cannot; a skill that has reached MAX_LEVEL is compared with
    // `limit` and no longer with its owner.
    return skillLevel < (skillLevel < MAX_LEVEL ? ownerLevel : limit);
}

bool HeroRules::canUpgrade(Hero hero) const
{
    const EmpiricalValueVO &own = hero.entity.expValue, &player = _player->expValue;
    // The peak level must be strictly below both caps, while the level may equal the player's.
    // With a limit of 300 and a player at peak level 120, a hero at 119 passes this test and one
    // at 120 does not.
    if (own.peakLevel() >= std::min(_limits->peakLevelLimit(), player.peakLevel()) || own.level() > player.level()) return false;
    double held = 0;
    for (const BagVO* potion : potions) held += potion->addExpValue * potion->itemCount();
    // The potions must give more than the truncated remainder: if 100.7 is missing, 101 is enough
    // and 100 is not.
    return held > std::trunc(own.peaks() ? own.peakMaxValue() - own.peakValue() : own.maxValue() - own.value());
}

bool HeroRules::canSkill(Hero hero) const
{
    const NPCVO& fighter = hero.entity;
    return _player->skillPoint() >= SKILL_POINTS_WORTH_A_HINT &&
           std::ranges::any_of(std::array{&fighter.skillQ, &fighter.skillW, &fighter.skillE, &fighter.skillR}, [&](const SkillVO* skill) {
               // A skill at level 0 gives no hint, however many points there are.
               return skill->skillLevel() > 0 && skillCanRise(skill->skillLevel(), hero.level(), skill->skillTBL->skillMaxLevel);
           });
}

bool HeroRules::canEquipment(Hero hero) const
{
    // One slot with something to wear or compose is enough. Otherwise the hint stands for raising
    // the hero's quality, which needs every slot filled.
    if (std::ranges::any_of(hero.equipment, [](const auto& slot) { return slot.canWear() || slot.canSendCompose(); })) return true;
    return std::ranges::all_of(hero.equipment, [](const auto& slot) { return slot.id != 0; }) &&
           hero.heroQuality() < _limits->heroQualityLimit() && _player->heros->totalQuality() >= hero.tblQualityUpgradeVO->needTotalQuality;
}

bool HeroRules::canStar(Hero hero) const
{
    const auto& row = hero.tblPropHeroStarVO;
    // The total belongs to the player's heroes together, so progress of another hero can change
    // the answer for this one.
    return holds(hero.itemUpgradeStar, row->upgradeStarItemNeedNum) && hero.heroStar() < _limits->heroStarLimit() &&
           _player->heros->totalAwaken() >= row->needTotalExceedStar;
}

bool HeroRules::canWonderLevel(Hero hero) const
{
    const heroes::HeroWonderVO& wonder = hero.entity.wonder;
    return hero.heroQuality() >= WONDER_QUALITY && holds(wonder.itemStrength, wonder.tblLevel->itemNum) &&
           wonder.wonderLevel() < _limits->HeroWonderLevelLimit() && _player->heros->totalWonderLevel() >= wonder.tblLevel->needTotalLevel;
}

bool HeroRules::canWonderQuality(Hero hero) const
{
    const heroes::HeroWonderVO& wonder = hero.entity.wonder;
    // The number of items is a list here, unlike in canWonderLevel(), and its second entry is the
    // one compared.
    return hero.heroQuality() >= WONDER_QUALITY && holds(wonder.itemQuality, wonder.tblQuality->itemNum[1]) &&
           wonder.wonderQuality() < _limits->HeroWonderQualityLimit() &&
           _player->heros->totalWonderQuality() >= wonder.tblQuality->needTotalQuality;
}

bool HeroRules::canWingStar(Hero hero) const
{
    const heroes::HeroWingVO& wing = hero.entity.wing;
    return hero.heroQuality() >= WING_QUALITY && holds(wing.itemStar, wing.tblStar->itemNum) &&
           wing.wingStar() < _limits->HeroWingStarLimit() && _player->heros->totalWingStar() >= wing.tblStar->needTotalStar;
}

bool HeroRules::canWingQuality(Hero hero) const
{
    const heroes::HeroWingVO& wing = hero.entity.wing;
    return hero.heroQuality() >= WING_QUALITY && holds(wing.itemQuality, wing.tblQuality->itemNum) &&
           wing.wingQuality() < _limits->HeroWingQualityLimit() && _player->heros->totalWingQuality() >= wing.tblQuality->needTotalQuality;
}

bool HeroRules::canDevilFruit(Hero hero) const
{
    return std::ranges::any_of(hero.devilFruitItem, [&](const auto& fruit) {
        // The fruit must be in the bag and must also have an entry in the hero's record; without
        // that entry there is no hint. The limit is indexed by the hero's quality, so the column
        // needs a value for each quality a hero can have.
        if (!holds(fruit->bag, 1)) return false;
        const auto eaten = hero.entity.dicDevilFruit.find(fruit->tbl->fruitId);
        return eaten != hero.entity.dicDevilFruit.end() && eaten->second->value() < fruit->tbl->upperLimit[hero.heroQuality()];
    });
}

void HeroRules::readRunes()
{
    // Starts from -1 each time, so that a rune that has left the bag does not keep its old level
    // here.
    _bestRuneLevel.fill(-1);
    for (const auto& [key, cell] : _bag->runeItem().dicBagVO) {
        const auto* row = dynamic_cast<const tables::TBLItemRuneVO*>(static_cast<const tables::TBLVO*>(cell->tbl));
        // The cast makes a negative useFor a huge number, so this one comparison rejects values on
        // both sides of the range.
        if (row && size_t(row->useFor) < _bestRuneLevel.size())
            _bestRuneLevel[size_t(row->useFor)] = std::max(_bestRuneLevel[size_t(row->useFor)], row->runeLevel);
    }
}

bool HeroRules::canRune(Hero hero) const
{
    bool any = false;
    for (const auto& slot : hero.runes) {
        // Every slot is visited, since each needs its own mark. A best rune of level 3 lights a
        // slot at level 2 but not one at 3, and -1 lights none at level 0 or above. A position
        // outside 0 to 8 makes at() throw.
        slot->canRune = _bestRuneLevel.at(size_t(slot->pos)) > slot->level();
        any |= slot->canRune();
    }
    return any;
}

}
