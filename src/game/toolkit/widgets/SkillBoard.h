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

// The four skills of a hero or a profession, the skill points, and the buttons that spend them. A SkillTrainer decides for it.
class SkillBoard : public Section
{
public:
    explicit SkillBoard(engine::Control& document);

    // TYPE_BTN_UPGRADE with the cell; TYPE_UPGRADE_ONE_KEY for a level of each, TYPE_BTN_UPGRADE_ALL for ten; TYPE_ADD_SKILL_POINT.
    ViewSignal signal;

    enum Unlock { ANYHOW, BY_QUALITY }; // what the tip of a locked skill says
    void setSkills(const std::array<SkillVO*, 4>& skills, Unlock unlock);
    void updateSkillPoint(int points, int seconds, int cap); // the seconds until the next one
    const std::array<SkillCell*, 4>& cells() const { return _cells; }

private:
    std::array<SkillCell*, 4> _cells;
};

}
