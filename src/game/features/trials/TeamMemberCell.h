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

// The place of one who shoots soon. It shows the hits that the fighter takes, and keeps the fighter while it is hidden.
class TeamMemberCell : public ui::UIView
{
public:
    TeamMemberCell();

    void updateSoldier(battle::BattleSoldierVO* soldier); // null hides the cell
    battle::BattleSoldierVO* soldierVO() const { return _soldier.get(); }
    const std::string& strIndex() const { return _strIndex; } // of the head

private:
    void onSoldier(int code, const engine::Payload&);

    engine::Weak<battle::BattleSoldierVO> _soldier;
    std::string _strIndex;
    ui::SkillAttackEffect* _effect;
};

}
