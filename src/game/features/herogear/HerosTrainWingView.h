#pragma once
#include "game/features/herogear/GrowthTab.h"

namespace game::ui
{
class EffectMovieClip;
}

namespace game::herogear
{

// A hero's wing, with a preview of its looks: one for each quality. Browsing them changes nothing else.
class HerosTrainWingView : public GrowthTab
{
public:
    HerosTrainWingView() : GrowthTab(WING) {}

protected:
    void buildPicture() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO& hero, int code) override;

private:
    void showLook(int look); // the nearest one if there is no such look

    ui::EffectMovieClip* _clip = nullptr;
    int _look = 1;
};

}
