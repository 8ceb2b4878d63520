/*
 * Joins a skill's icon with its tip: the constructor ties the tip to this control once, and
 * setSkill() refreshes both from the same skill.
 */
#include "game/toolkit/widgets/PlayerSkinSkill.h"

#include "game/mirror/state/FighterParts.h"
#include "game/toolkit/tips/SkillTips.h"

namespace game::widgets
{

PlayerSkinSkill::PlayerSkinSkill() : _tips(std::make_unique<tips::SkillTips>())
{
    _tips->setTarget(this);
}

void PlayerSkinSkill::setSkill(const SkillVO& skill, int unlockStage)
{
    setIcon(skill.skillTBL->skillIcon);
    // The cast holds because the constructor stores a SkillTips and nothing here replaces it.
    static_cast<tips::SkillTips&>(*_tips).setSkill(skill.skillTBL, skill.skillLevel(), unlockStage, skill.skillMaxLevel());
}

}
