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

// What a hero is given to drink.
struct Potions {
    engine::Record list = engine::Record::list(); // as the request takes them: typeId and itemCount
    double experience = 0;
};

// Feeds the hero the potions for the next level, but only once the result of the last feed is known.
class HerosTrainLevelMediator : public pages::HeroPageMediator<HerosTrainLevelView>
{
protected:
    void onView(int code, const engine::Payload&, heroes::HeroVO& hero) override;
    void shown(heroes::HeroVO&) override { chooseButton(); }

private:
    BagVO& specialItem();
    void chooseButton();
    const char* capReached(const heroes::HeroVO& hero) const; // why the hero can gain no level now; null if it can
    void feed(heroes::HeroVO& hero);
    void drink(heroes::HeroVO& hero, const Potions& potions);
    void refuse(const char* why);

    bool _refused = false; // the server has refused the last feed
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

// The cells are spent in their order until the need is met. Even a need of 0 takes one potion.
Potions choosePotions(const std::vector<BagVO*>& cells, double need);

}
