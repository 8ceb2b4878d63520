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

// A row for one fighter: name, damage and share of the whole damage, in front of a bar.
class BattleOutputCell : public engine::Box
{
public:
    explicit BattleOutputCell(float width);
    static void enlarge(engine::Control& list, float by); // enlarges the rows, but not the list's area; call before adding rows

    int entity = 0;
    void updateName(const std::string& name, int rank);
    void updateValue(const std::string& value, const std::string& percent);
    void countTo(double damage, double share, double seconds = 1.5, double delay = 0); // starts from the values shown
    engine::ProgressBar& prgBar() { return *_prgBar; }

private:
    engine::ProgressBar* _prgBar;
    engine::Label *_name, *_value, *_percent;
    double _damage = 0, _share = 0;
};

// Lists the damage of the player's side while a battle is played back, sorted by the final damage. For a placeholder box:
//   place<DamageStatisticsCell>("damage")->init(record)
class DamageStatisticsCell : public engine::ScrollContainer
{
public:
    void init(battle::CombatDamageVO& record);
    void updateDamage(const battle::BattleSoldierVO& soldier); // a fighter without a row is ignored

private:
    engine::Weak<battle::CombatDamageVO> _record;
    std::vector<BattleOutputCell*> _rows;
};

}
