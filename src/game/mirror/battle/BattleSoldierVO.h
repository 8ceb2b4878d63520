#pragma once
#include "game/mirror/battle/FightChipVO.h"
#include "game/mirror/state/NPCVO.h"

namespace game::heroes
{
class HeroVO;
}
namespace game::player
{
class ProfessionVO;
}

namespace game::battle
{

// A fighter of a battle that is played back. BattleReceiver hands it the hits that it deals or receives.
class BattleSoldierVO : public VOBase
{
public:
    enum Kind : int { TYPE_PLAYER = 1, TYPE_HERO, TYPE_MONSTER }; // type() is 0 for an unknown kind, and npc() is null then

    BattleSoldierVO();
    ~BattleSoldierVO() override;

    void parse(const engine::Record& lineupEntity) override;
    int type() const { return _type; }
    bool isPlayerOrHero() const { return _type == TYPE_PLAYER || _type == TYPE_HERO; } // only these are counted as alive
    player::ProfessionVO* player() const { return _player.get(); }
    heroes::HeroVO* hero() const { return _hero.get(); }
    MonsterVO* monster() const { return _monster.get(); }
    NPCVO* npc() const { return _npc; } // the player, hero or monster as a fighter; null if the kind is unknown
    HealthPointVO* hpVO() const { return _npc ? &_npc->healthVO : nullptr; }
    int entityId() const { return _npc ? _npc->entityId : 0; }
    bool isDead() const { return _npc && _npc->healthVO.value() <= 0.0001; }

    // The last hit that it dealt or received. Setting the same hit again changes nothing.
    FightChipVO* fightClip() const { return _fightClip.get(); }
    void setFightClip(FightChipVO& hit);
    bool isDamage() const { return _isDamage; }    // the last hit came from another fighter
    int64_t hpChange() const { return _hpChange; } // by the last hit; a loss is at most the points that were left
    int64_t allDamage() const { return _allDamage; }

private:
    void receive(double damage);
    void onHealth(int code);

    int _type = 0;
    std::unique_ptr<player::ProfessionVO> _player;
    std::unique_ptr<heroes::HeroVO> _hero;
    std::unique_ptr<MonsterVO> _monster;
    NPCVO* _npc = nullptr;
    Child<HealthPointVO> _health{this, &BattleSoldierVO::onHealth};
    engine::Weak<FightChipVO> _fightClip;
    bool _isDamage = false;
    int64_t _hpChange = 0, _allDamage = 0;
};

// One side of a battle.
class BattleSoldiersVO : public VOBase
{
public:
    std::vector<std::unique_ptr<BattleSoldierVO>> arrSoldiers;
    std::vector<int> arrSoldiersId; // of the fighters of a known kind
    int64_t hpTotal = 0;
    Field<int64_t> hpCurr{this, VOSignal::TYPE_BATTLE_HP_CHANGE};
    int aliveTotal = 0; // players and heroes; monsters are not counted
    Field<int> aliveCount{this, VOSignal::TYPE_BATTLE_ALIVE_CHANGE};

    void addSoldiers(const engine::Record& lineup); // replaces the former ones
    BattleSoldierVO* getSoldierByEntityId(int id) const;
    player::ProfessionVO* getPlayerByType() const; // of the first player, or null

private:
    void onSoldier(const BattleSoldierVO& soldier, int code);
};

}
