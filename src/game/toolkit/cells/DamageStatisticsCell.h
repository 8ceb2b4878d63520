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
    static void enlarge(engine::Control& list, float by); // rows are small print; the list keeps its place, and has no rows yet

    int entity = 0;
    void updateName(const std::string& name, int rank);
    void updateValue(const std::string& value, const std::string& percent);
    void countTo(double damage, double share, double seconds = 1.5, double delay = 0); // from what it shows
    engine::ProgressBar& prgBar() { return *_prgBar; }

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
