/*
 * Keeps the hints of what can be done for heroes, per hero in its `guideVO` and summed up for the
 * roster. A change in one hero is judged for that hero alone, while a change in something shared,
 * such as potions, the player's level or a roster total, is judged for all heroes. Both ways go
 * through judge(), which sets the hero's flag, and sumUp(), which derives the roster's flag from
 * those of all heroes.
 */
#include "game/mirror/hints/GuideHerosModel.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::hints
{

using heroes::HerosSignal;
using heroes::HeroVO;
using G = heroes::GuideHeroVO;
using M = GuideHerosModel;

// A rule, the hero's flag that it sets, and the roster's flag. Weapon and wing have two rules each: `twin` is the flag of the other rule.
struct GuideHerosModel::Check {
    bool (HeroRules::*rule)(const HeroVO&) const;
    Flag G::*own;
    Flag M::*roster;
    // By default the same flag as `own`, so that sumUp() can read both without asking whether a
    // kind has a second rule.
    Flag G::*twin = own;
};

// Indexed by Kind, so the rows must stand in the order of that enum. The null rule of SUMMON is
// never called: judge() handles that kind itself.
constinit const M::Check M::CHECKS[] = {
    {nullptr, &G::canSummon, &M::heroSummon},
    {&HeroRules::canUpgrade, &G::canUpgrade, &M::heroUpgrade},
    {&HeroRules::canSkill, &G::canSkill, &M::heroSkill},
    {&HeroRules::canEquipment, &G::canEquipment, &M::heroEquipment},
    {&HeroRules::canStar, &G::canStar, &M::heroStar},
    {&HeroRules::canWonderLevel, &G::canWonderLevel, &M::heroWonder, &G::canWonderQuality},
    {&HeroRules::canWonderQuality, &G::canWonderQuality, &M::heroWonder, &G::canWonderLevel},
    {&HeroRules::canWingStar, &G::canWingStar, &M::heroWing, &G::canWingQuality},
    {&HeroRules::canWingQuality, &G::canWingQuality, &M::heroWing, &G::canWingStar},
    {&HeroRules::canDevilFruit, &G::canDevilFruit, &M::heroFruit},
    {&HeroRules::canRune, &G::canRune, &M::heroRune},
};

void GuideHerosModel::init()
{
    // init() runs again whenever the roster gains heroes; the old callbacks go first, or each
    // change would be handled several times.
    endCallbacks();
    for (const auto& [card, hero] : _player->heros->dicAllHeros) watch(*hero);
    _rules.potions = _bag->getHeroUpgradeItems();
    const auto upgrade = [this] { checkAll(UPGRADE); };
    for (BagVO* potion : _rules.potions) on(*potion, upgrade);
    on(_player->expValue, VOSignal::TYPE_LEVEL, upgrade);
    on(_player->expValue, VOSignal::TYPE_PEAK_LEVEL, upgrade);
    on(*_player, VOSignal::TYPE_SKILL_POINT, [this] { checkAll(SKILL); });
    on(_bag->runeItem(), [this] {
        _rules.readRunes();
        checkAll(RUNE);
    });
    _signal->add(this, &GuideHerosModel::onHeros);
    _rules.readRunes();
    // Listeners only report later changes, so everything is judged once here, after the potions
    // and runes that the rules use have been read.
    for (int kind = 0; kind < KINDS; ++kind) checkAll(Kind(kind));
    light(mainUIBtnNewDot, ShowNewSignal::TYPE_NEW_HEROS);
}

void GuideHerosModel::watch(HeroVO& hero)
{
    on(hero, [this, &hero] {
        for (int kind = 0; kind < KINDS; ++kind) check(Kind(kind), hero);
    });
    // A hero that is not summoned can only have the summon hint, so its equipment and fruit need
    // no listener. Once it is summoned, TYPE_ADD_ONE_SUMMONED_HERO leads to a new init(), which
    // adds them.
    if (!hero.summoned) return;
    for (heroes::HeroEquipmentVO& slot : hero.equipment) on(slot, [this, &hero] { check(EQUIPMENT, hero); });
    for (const auto& fruit : hero.devilFruitItem) on(*fruit, [this, &hero] { check(FRUIT, hero); });
}

void GuideHerosModel::onHeros(int code, const engine::Payload&)
{
    switch (code) {
    case VOSignal::TYPE_UPDATE_HERO_LIST:
    case HerosSignal::TYPE_ADD_ONE_SUMMONED_HERO: return init(); // to listen to the new heroes too
    case HerosSignal::TYPE_DEVIL_FRUIT_CHANGE: return checkAll(FRUIT);
    case HerosSignal::TYPE_TOTAL_QUALITY_CHANGE: return checkAll(EQUIPMENT);
    case HerosSignal::TYPE_TOTAL_AWAKEN_CHANGE: return checkAll(STAR);
    case HerosSignal::TYPE_WONDER_TOTAL_LEVEL: return checkAll(WONDER_LEVEL);
    case HerosSignal::TYPE_WONDER_TOTAL_QUALITY: return checkAll(WONDER_QUALITY);
    case HerosSignal::TYPE_WING_TOTAL_STAR: return checkAll(WING_STAR);
    case HerosSignal::TYPE_WING_TOTAL_QUALITY: return checkAll(WING_QUALITY);
    }
}

bool GuideHerosModel::judge(Kind kind, HeroVO& hero)
{
    Flag& flag = (*hero.guideVO).*CHECKS[kind].own;
    bool can = false;
    // Summoning and the other kinds exclude each other: when a hero is summoned, its summon flag
    // falls to false and the rules start to count.
    if (kind == SUMMON)
        can = !hero.summoned && hero.canSummon();
    else if (hero.summoned)
        can = (_rules.*CHECKS[kind].rule)(hero);
    // Compared before the assignment below, which overwrites the old value.
    const bool changes = can != flag();
    flag = can;
    return changes;
}

void GuideHerosModel::check(Kind kind, HeroVO& hero)
{
    if (judge(kind, hero)) sumUp(kind);
}

void GuideHerosModel::checkAll(Kind kind)
{
    // The sum is made once after the loop, not once for each hero that changes.
    for (const auto& [card, hero] : _player->heros->dicAllHeros) judge(kind, *hero);
    sumUp(kind);
}

void GuideHerosModel::sumUp(Kind kind)
{
    const Check& check = CHECKS[kind];
    this->*check.roster = std::ranges::any_of(_player->heros->dicAllHeros, [&](const auto& entry) {
        const G& flags = *entry.second->guideVO;
        // The twin keeps a shared roster flag right. If a hero can raise its wonder quality but
        // not its wonder level, a check of WONDER_LEVEL still leaves heroWonder true.
        return (flags.*check.own)() || (flags.*check.twin)();
    });
}

void GuideHerosModel::clearForLogout()
{
    for (const Check& check : CHECKS) reset({&(this->*check.roster)});
}

}
