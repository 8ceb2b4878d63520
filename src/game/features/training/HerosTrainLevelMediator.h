#pragma once
#include "game/features/training/HerosTrainLevelView.h"
#include "game/toolkit/pages/HeroPageMediator.h"

namespace game::bag
{
class BagModel;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::training
{

// Feeds the hero the potions that its next level takes. No feed waits for the one before.
class HerosTrainLevelMediator : public pages::HeroPageMediator<HerosTrainLevelView>
{
protected:
    void onView(int code, const engine::Payload&, heroes::HeroVO& hero) override;
    void shown(heroes::HeroVO&) override { chooseButton(); }

private:
    BagVO& specialItem();
    void chooseButton();
    const char* capReached(const heroes::HeroVO& hero) const; // what to tell the player, or null
    void feed(const heroes::HeroVO& hero);
    void refuse(const char* why);

    engine::Inject<bag::BagModel> _bag;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

// The list of a request: the cells are spent in their order until the need is met. Even a need of 0 takes one potion.
engine::Record choosePotions(const std::vector<BagVO*>& cells, double need);

}
