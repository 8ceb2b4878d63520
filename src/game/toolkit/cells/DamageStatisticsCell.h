#pragma once
#include "engine/controls/ScrollContainer.h"

namespace engine
{
class Label;
class ProgressBar;
}
namespace game::battle
{
class BattleSoldierVO;
class CombatDamageVO;
}

namespace game::cells
{

// What one fighter has done: name, damage and share over a bar.
class BattleOutputCell : public engine::Box
{
public:
    explicit BattleOutputCell(float width);

    int entity = 0;
    void updateName(const std::string& name, int rank);
    void updateValue(const std::string& value, const std::string& percent);
    void countTo(double damage, double share, double bar); // from what it shows

private:
    engine::ProgressBar* _prgBar;
    engine::Label *_name, *_value, *_percent;
    double _damage = 0, _share = 0;
};

// The damage of the player's side while a battle plays, the strongest first. For a placeholder box:
//   place<DamageStatisticsCell>("damage")->init(record)
class DamageStatisticsCell : public engine::ScrollContainer
{
public:
    void init(battle::CombatDamageVO& record);
    void updateDamage(const battle::BattleSoldierVO& soldier); // strangers are passed over

private:
    engine::Weak<battle::CombatDamageVO> _record;
    std::vector<BattleOutputCell*> _rows;
};

}
