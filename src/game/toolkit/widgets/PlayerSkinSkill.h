#pragma once
#include "game/toolkit/ui/TipsBase.h"
#include "game/toolkit/widgets/PlayerSkinGenius.h"

namespace game
{
class SkillVO;
}

namespace game::widgets
{

// The icon of a skill, with its tip: place<PlayerSkinSkill>("skill1")->setSkill(skin.skillQ, 1)
class PlayerSkinSkill : public PlayerSkinGenius
{
public:
    PlayerSkinSkill();
    void setSkill(const SkillVO& skill, int unlockStage); // unlockStage: see SkillTips::setSkill()

private:
    ui::TipsPtr _tips;
};

}
