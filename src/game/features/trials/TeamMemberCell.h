#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::battle
{
class BattleSoldierVO;
}
namespace game::ui
{
class SkillAttackEffect;
}

namespace game::trials
{

// The cell of a fighter who shoots soon. It shows the hits that the fighter takes. While the fighter's card flies, the cell is hidden but
// keeps the fighter.
class TeamMemberCell : public ui::UIView
{
public:
    TeamMemberCell();

    void updateSoldier(battle::BattleSoldierVO* soldier); // null hides the cell
    battle::BattleSoldierVO* soldierVO() const { return _soldier.get(); }
    const std::string& strIndex() const { return _strIndex; } // the resource name of the head's image

private:
    void onSoldier(int code, const engine::Payload&);

    engine::Weak<battle::BattleSoldierVO> _soldier;
    std::string _strIndex;
    ui::SkillAttackEffect* _effect;
};

}
