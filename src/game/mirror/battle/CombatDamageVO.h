#pragma once
#include "game/mirror/state/VOBase.h"

#include <map>

namespace game
{
class NPCVO;
}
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

class BattleSoldierVO;

// The damage of one fighter, as the battle and result screens list it.
struct CombatDamageSingleVO {
    int type = 0; // a BattleSoldierVO::Kind
    int entity = 0, mainProp = 0;
    std::string name, icon; // icon: the id of a skin or hero card, or the name of a monster's icon
    double value = 0;
    double perShowNumber = 0; // its share of the damage of its side, 0 to 1
    double perProgress = 0;   // its damage compared with the highest of its side, 0 to 1
    std::string strShow = {};
};

// The damage that both sides have done in a battle.
class CombatDamageVO : public VOBase
{
public:
    using Rows = std::vector<CombatDamageSingleVO*>;

    int win = 0; // 1: the player's side won

    void clear();
    void setAllDamageSelf(double total) { _totalSelf = total; }
    void setAllDamageEnemy(double total) { _totalEnemy = total; }
    double allDamageSelf() const { return std::max(_totalSelf, 0.0); }
    double allDamage() const { return _totalSelf > 0 ? _totalSelf : 1; } // 1 if there is none, as shares are divided by it
    double allDamageEnemy() const { return _totalEnemy; }

    // A fighter gets only one row, however often it is added. Null is ignored.
    void setPlayerProfession(const player::ProfessionVO* profession);
    void setSoldier(const heroes::HeroVO& hero);
    void setSoldierEnemy(const BattleSoldierVO& soldier, int type = 3); // a BattleSoldierVO::Kind

    void initSortAll();            // lists the player's side, the most damage first; rows added later are left out
    const Rows& getBattleOutput(); // the list of initSortAll()
    void allRoundFinish();         // once the whole report has come: fills in the shares of getBattleOutput()
    CombatDamageSingleVO* getFirstVO();

    // For the result screens: everybody, with shares and texts.
    Rows getBattleOutputA() { return output(_self, allDamage()); }
    Rows getBattleOutputB() { return output(_enemy, std::max(_totalEnemy, 0.0)); }

private:
    using ById = std::map<int, CombatDamageSingleVO>;

    static void add(ById& rows, const NPCVO& fighter, int type, std::string icon);
    static Rows sorted(ById& rows);
    static Rows output(ById& rows, double total);
    static void setShares(const Rows& rows, double total);

    double _totalSelf = 0, _totalEnemy = 0;
    ById _self, _enemy;
    Rows _sorted;
};

}
