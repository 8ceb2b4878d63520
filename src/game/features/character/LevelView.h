#pragma once
#include "game/toolkit/pages/ProfessionPage.h"

namespace game
{
class BagVO;
class EmpiricalValueVO;
}
namespace game::widgets
{
class ExperienceBlock;
}

namespace game::character
{

// The tab of the player's level, which scrolls of experience raise.
class LevelView : public pages::ProfessionPage
{
public:
    void initData(EmpiricalValueVO& experience, BagVO* scrolls); // to be called once each time the tab opens
    void showPlayerSkin(player::PlayerSkinDataVO* skin, player::ProfessionVO* profession) override;

protected:
    void addToStage() override;

private:
    widgets::ExperienceBlock* _experience = nullptr;
};

}
