#pragma once
#include "game/toolkit/pages/HeroPage.h"

namespace game::widgets
{
class MaterialSlot;
}

namespace game::training
{

// The tab in which a hero gains a star, or awakens: the growth now and after it, and the price.
class HerosTrainStarView : public pages::HeroPage
{
public:
    void showPrice(const heroes::HeroVO& hero, const std::string& limit); // a `limit` is shown in place of the price and the buttons

protected:
    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO& hero, int code) override;

private:
    widgets::MaterialSlot *_stones = nullptr, *_silver = nullptr;
};

}
