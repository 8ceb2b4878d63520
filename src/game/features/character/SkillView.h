#pragma once
#include "game/toolkit/pages/ProfessionPage.h"

namespace game::widgets
{
class SkillBoard;
}

namespace game::character
{

// The tab of the four skills of the skin that a profession wears.
class SkillView : public pages::ProfessionPage
{
public:
    widgets::SkillBoard& skills() { return *_skills; }
    void showPlayerSkin(player::PlayerSkinDataVO* skin, player::ProfessionVO* profession) override;

protected:
    void addToStage() override;

private:
    widgets::SkillBoard* _skills = nullptr;
};

}
