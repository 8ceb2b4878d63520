#pragma once
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/widgets/Section.h"

#include <array>

namespace game
{
class SkillVO;
}

namespace game::widgets
{

class SkillCell;

// The four skills of a hero or a profession, the skill points, and the buttons that spend them. A SkillTrainer handles the buttons.
class SkillBoard : public Section
{
public:
    explicit SkillBoard(engine::Control& document);

    // TYPE_BTN_UPGRADE with the cell; TYPE_UPGRADE_ONE_KEY for one level of each skill, TYPE_BTN_UPGRADE_ALL for up to ten;
    // TYPE_ADD_SKILL_POINT to buy points.
    ViewSignal signal;

    enum Unlock { ANYHOW, BY_QUALITY }; // BY_QUALITY: the tip of a locked skill names the quality that unlocks it
    void setSkills(const std::array<SkillVO*, 4>& skills, Unlock unlock);
    void updateSkillPoint(int points, int seconds, int cap); // `seconds`: until the next point
    const std::array<SkillCell*, 4>& cells() const { return _cells; }

private:
    std::array<SkillCell*, 4> _cells;
};

}
