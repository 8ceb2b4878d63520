#pragma once
#include "game/toolkit/widgets/PageHost.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::training
{

// The frame in which one hero after the other is trained: eight tabs with their red dots, two arrows and the way back.
class HerosTrainView : public widgets::PageHost
{
public:
    void changeTabbar(int index);      // the first one, for an index of no tab
    void follow(heroes::HeroVO& hero); // with the dots, and with the words on the star tab

protected:
    void addToStage() override;

private:
    void onHero(int code, const engine::Payload&);
    void updateButtonSkin(const heroes::HeroVO& hero);

    engine::Weak<heroes::HeroVO> _hero;
};

}
