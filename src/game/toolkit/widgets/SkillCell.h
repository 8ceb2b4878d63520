#pragma once
#include "game/toolkit/widgets/Section.h"

namespace game
{
class SkillVO;
}

namespace game::widgets
{

class PlayerSkinSkill;

// The row of one skill: its icon, level and the price of the next one, or a lock. It follows the skill.
class SkillCell : public Section
{
public:
    explicit SkillCell(engine::Control& box);

    void setData(SkillVO* skill, int unlockStage); // null hides the row
    SkillVO* skill() const { return _skill.get(); }
    bool hasUnlocked() const;
    int maxLevel() const;
    engine::Signal<> pressed;

private:
    void onSkill(int, const engine::Payload&) { updateData(); }
    void updateData();

    engine::Weak<SkillVO> _skill;
    int _unlockStage = 1;
    PlayerSkinSkill* _icon;
};

}
