/*
 * Keeps the hit points and the damage of one side's fighters while hits are played back. parse()
 * builds the object that fits the kind of fighter, and _npc points into it for the work that is
 * the same for all kinds. A hit goes through setFightClip() to receive(), whose TYPE_HP_ADD or
 * TYPE_HP_REDU signal makes the side's onSoldier() update the sum of points and the number alive.
 */
#include "game/mirror/battle/BattleSoldierVO.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/ProfessionVO.h"

namespace game::battle
{

using engine::Record;

// Limits the points, so that sums of them fit whatever the server sends.
static int64_t whole(double points)
{
    return Record(std::clamp(points, -1e15, 1e15)).integer64();
}

BattleSoldierVO::BattleSoldierVO() = default;
BattleSoldierVO::~BattleSoldierVO() = default;

void BattleSoldierVO::parse(const Record& record)
{
    _player.reset();
    _hero.reset();
    _monster.reset();
    // It pointed into one of the three objects just freed, so it must not outlive them.
    _npc = nullptr;
    _type = 0;
    _allDamage = 0;
    switch (record["entityType"].integer()) {
    case EntityVO::PROFESSION:
        _type = TYPE_PLAYER;
        _player = std::make_unique<player::ProfessionVO>();
        _player->parse(record);
        _npc = _player.get();
        break;
    case EntityVO::HERO:
        _type = TYPE_HERO;
        _hero = std::make_unique<heroes::HeroVO>();
        _hero->parse(record);
        _npc = &_hero->entity;
        break;
    case EntityVO::MONSTER:
        _type = TYPE_MONSTER;
        _monster = std::make_unique<MonsterVO>();
        _monster->parse(record);
        _npc = _monster.get();
        break;
    default: return;
    }
    // Set up before _health is attached, so that the first filling of the points does not reach
    // onHealth().
    hpVO()->init();
    _health = hpVO();
}

void BattleSoldierVO::onHealth(int code)
{
    if (code == VOSignal::TYPE_HP) changed(code);
}

void BattleSoldierVO::setFightClip(FightChipVO& hit)
{
    // Compared by address: handing over the same hit twice must not take the points twice.
    if (!_npc || _fightClip.get() == &hit) return;
    _fightClip = &hit;
    _hpChange = 0;
    // A hit whose source is another fighter counts as received, whatever its destId, so the caller
    // must hand it only to the fighters concerned.
    _isDamage = hit.srcId != entityId();
    // A hit of -30 adds 30, healing of +20 adds 0. The full strength counts, even if the target
    // had fewer points left.
    if (!_isDamage) _allDamage += whole(std::max(-hit.damage, 0.0)); // healing does not count
    if (_isDamage || hit.destId == entityId()) receive(hit.damage);  // some heal themselves
    changed(VOSignal::TYPE_FIGHT_CLIP_CHANGE);
}

void BattleSoldierVO::receive(double damage)
{
    // Remembered so that the death is announced only on the hit that causes it, not on later hits.
    const bool wasDead = isDead();
    const int64_t before = whole(hpVO()->value());
    hpVO()->add(damage);
    // Measured instead of copied from the hit: with 40 points left, a hit of -100 gives -40. It
    // must be set before the dispatch, as onSoldier() adds it to the side's sum.
    _hpChange = whole(hpVO()->value()) - before;
    signal.dispatch(damage < 0 ? VOSignal::TYPE_HP_REDU : VOSignal::TYPE_HP_ADD, std::abs(damage));
    if (!wasDead && isDead()) changed(VOSignal::TYPE_SOLDIER_DEAD);
}

void BattleSoldiersVO::addSoldiers(const Record& lineup)
{
    arrSoldiers.clear();
    arrSoldiersId.clear();
    hpTotal = aliveTotal = 0;
    for (const Record& record : lineup.items()) {
        BattleSoldierVO* soldier = arrSoldiers.emplace_back(std::make_unique<BattleSoldierVO>()).get();
        // The captured pointer stays valid when the vector grows, as the vector holds owners and
        // not the fighters themselves.
        soldier->signal.add(this, [this, soldier](int code, const engine::Payload&) { onSoldier(*soldier, code); });
        soldier->parse(record);
        // A fighter of unknown kind keeps its place in arrSoldiers but has no points, so it enters
        // neither the ids nor the totals.
        if (!soldier->type()) continue;
        arrSoldiersId.push_back(soldier->entityId());
        hpTotal += whole(soldier->hpVO()->value());
        aliveTotal += soldier->isPlayerOrHero();
    }
    hpCurr.setSilently(hpTotal);
    aliveCount.setSilently(aliveTotal);
}

void BattleSoldiersVO::onSoldier(const BattleSoldierVO& soldier, int code)
{
    if (code != VOSignal::TYPE_HP_ADD && code != VOSignal::TYPE_HP_REDU) return;
    hpCurr = hpCurr() + soldier.hpChange();
    // Counted afresh each time, so healing that revives a fighter is covered too.
    aliveCount = int(std::ranges::count_if(arrSoldiers, [](const auto& other) { return other->isPlayerOrHero() && !other->isDead(); }));
}

BattleSoldierVO* BattleSoldiersVO::getSoldierByEntityId(int id) const
{
    const auto found = std::ranges::find(arrSoldiers, id, [](const auto& soldier) { return soldier->entityId(); });
    return found == arrSoldiers.end() ? nullptr : found->get();
}

player::ProfessionVO* BattleSoldiersVO::getPlayerByType() const
{
    for (const auto& soldier : arrSoldiers)
        if (soldier->player()) return soldier->player();
    return nullptr;
}

}
