#pragma once
#include "game/toolkit/pages/HeroPage.h"

namespace engine
{
class ScrollContainer;
}

namespace game::training
{

// The tab of the devil fruits that a hero can eat.
class HerosTrainFruitView : public pages::HeroPage
{
protected:
    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO&, int code) override;

private:
    void chooseButtons();

    engine::ScrollContainer* _list = nullptr;
};

}
