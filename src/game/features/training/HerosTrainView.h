#pragma once
#include "game/toolkit/widgets/PageHost.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::training
{

// The panel in which one hero after the other is trained: eight tabs with their red dots, two arrows and the way back.
class HerosTrainView : public widgets::PageHost
{
public:
    void changeTabbar(int index);      // shows the first tab if there is none of this index
    void follow(heroes::HeroVO& hero); // shows this hero's red dots, and on the star tab whether a star or an awakening is next

protected:
    void addToStage() override;

private:
    void onHero(int code, const engine::Payload&);
    void updateButtonSkin(const heroes::HeroVO& hero);

    engine::Weak<heroes::HeroVO> _hero;
};

}
