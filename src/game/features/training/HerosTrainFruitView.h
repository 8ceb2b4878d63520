#pragma once
#include "game/toolkit/widgets/HeroPage.h"

namespace engine
{
class ScrollContainer;
}

namespace game::training
{

// The tab of the devil fruits that a hero can eat.
class HerosTrainFruitView : public widgets::HeroPage
{
protected:
    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;

private:
    void chooseButtons();

    engine::ScrollContainer* _list = nullptr;
};

}
