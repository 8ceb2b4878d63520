#pragma once
#include "game/features/herogear/GrowthTab.h"

namespace game::herogear
{

// A hero's exclusive weapon, which floats beside its pages.
class HerosTrainWeaponView : public GrowthTab
{
public:
    HerosTrainWeaponView() : GrowthTab(WEAPON) {}

protected:
    void buildPicture() override;
    void showHero(heroes::HeroVO& hero) override;
};

}
