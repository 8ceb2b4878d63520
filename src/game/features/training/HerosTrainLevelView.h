#pragma once
#include "game/toolkit/pages/HeroPage.h"

namespace game
{
class BagVO;
}
namespace game::widgets
{
class ExperienceBlock;
}

namespace game::training
{

// The tab in which a hero drinks potions of experience: for one level with each press, or automatically.
class HerosTrainLevelView : public pages::HeroPage
{
public:
    void setItems(const std::vector<BagVO*>& potions); // to be called once each time the tab opens
    void updateSpecialItem(bool offered);              // `offered`: the special potion's button replaces the usual one
    void stopTimer();                                  // ends the automatic mode
    engine::Point lastTouch() const { return _lastTouch; }

protected:
    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO& hero, int code) override;

private:
    void startTimer();
    void feed() { signal.dispatch(ViewSignal::TYPE_UPGRADE_ONE_KEY); }

    widgets::ExperienceBlock* _experience = nullptr;
    engine::TimerId _timer = 0;
    engine::Point _lastTouch;
};

}
