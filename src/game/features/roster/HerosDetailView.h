#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::heroes
{
class HeroVO;
}
namespace game::widgets
{
class HeroSkinFrame;
}

namespace game::roster
{

class DetailInfo;

// One summoned hero in full: its card, and all that it has reached.
class HerosDetailView : public ui::UILayerScreen
{
public:
    void initHeroInfo(heroes::HeroVO* hero); // null shows nobody

protected:
    void addToStage() override;

private:
    widgets::HeroSkinFrame* _card = nullptr;
    DetailInfo* _info = nullptr;
};

}
