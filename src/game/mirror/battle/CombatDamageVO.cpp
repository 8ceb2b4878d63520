/*
 * Collects one damage row per fighter for both sides and ranks the rows with their shares. The
 * rows live in maps by entity id, and the lists handed out only point into them, so clear() makes
 * earlier lists invalid. Fighters are added first; then initSortAll() ranks the player's side and
 * allRoundFinish() fills in its shares once the total is set. The result screens get fresh lists
 * from output() instead.
 */
#include "game/mirror/battle/CombatDamageVO.h"

#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/services/core/StringFormatting.h"

namespace game::battle
{

void CombatDamageVO::clear()
{
    _totalSelf = _totalEnemy = 0;
    _sorted.clear();
    _self.clear();
    _enemy.clear();
}

void CombatDamageVO::add(ById& rows, const NPCVO& fighter, int type, std::string icon)
{
    // The damage is copied now, so later changes of statDamage do not reach the row. A second call
    // for the same id changes nothing.
    rows.try_emplace(fighter.entityId, CombatDamageSingleVO{.type = type,
                                                            .entity = fighter.entityId,
                                                            .mainProp = fighter.mainProp,
                                                            .name = fighter.name,
                                                            .icon = std::move(icon),
                                                            .value = fighter.statDamage});
}

void CombatDamageVO::setPlayerProfession(const player::ProfessionVO* profession)
{
    if (profession) add(_self, *profession, BattleSoldierVO::TYPE_PLAYER, std::to_string(profession->skinId));
}

void CombatDamageVO::setSoldier(const heroes::HeroVO& hero)
{
    add(_self, hero.entity, BattleSoldierVO::TYPE_HERO, std::to_string(hero.heroCardId()));
}

void CombatDamageVO::setSoldierEnemy(const BattleSoldierVO& soldier, int type)
{
    if (!soldier.npc()) return;
    const heroes::HeroVO* hero = soldier.hero();
    // A monster brings its own icon name and a hero its card id; a player on the enemy side gets
    // an empty icon.
    add(_enemy, *soldier.npc(), type, soldier.monster() ? soldier.monster()->icon() : hero ? std::to_string(hero->heroCardId()) : "");
}

CombatDamageVO::Rows CombatDamageVO::sorted(ById& rows)
{
    Rows list;
    for (auto& [id, row] : rows) list.push_back(&row);
    // Rows with equal damage stay in the order of their ids, as the map delivers them so and the
    // sort is stable.
    std::ranges::stable_sort(list, std::greater(), &CombatDamageSingleVO::value);
    return list;
}

// The rows must be sorted and the total must not be 0. Damage of 300 and 100 with a total of 400
// gives shares of 0.75 and 0.25, and progress of 1 and about 0.33.
void CombatDamageVO::setShares(const Rows& rows, double total)
{
    for (CombatDamageSingleVO* row : rows) {
        row->perShowNumber = row->value / total;
        row->perProgress = rows[0]->value > 0 ? row->value / rows[0]->value : 0;
    }
}

CombatDamageVO::Rows CombatDamageVO::output(ById& rows, double total)
{
    const Rows list = sorted(rows);
    // A side without damage is divided by 1, which gives shares of 0.
    setShares(list, total > 0 ? total : 1);
    for (CombatDamageSingleVO* row : list)
        row->strShow = StringFormatting::formatNumber2a(row->value) + "(" + StringFormatting::formatPercentage(row->perShowNumber) + ")";
    return list;
}

void CombatDamageVO::initSortAll()
{
    _sorted = sorted(_self);
}

const CombatDamageVO::Rows& CombatDamageVO::getBattleOutput()
{
    // Sorted on first use. As long as no fighter has been added the list stays empty, and the next
    // call tries again.
    if (_sorted.empty()) initSortAll();
    return _sorted;
}

CombatDamageSingleVO* CombatDamageVO::getFirstVO()
{
    return getBattleOutput().empty() ? nullptr : _sorted.front();
}

void CombatDamageVO::allRoundFinish()
{
    // Works on the list as it was last sorted; if nothing has been sorted yet, there is nothing to
    // fill in.
    setShares(_sorted, allDamage());
}

}
