#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class ProgressBar;
}
namespace game::heroes
{
class DevilFruitVO;
class HeroVO;
}

namespace game::training
{

// One fruit of a hero: what it has given, how many more may be eaten, and the way to eat or to get them.
class FruitCell : public ui::UIView
{
public:
    // `page` dispatches TYPE_BTN_USE with the fruit, whose table row has the count, and TYPE_QUICKLY_GET_ITEM with its item type.
    FruitCell(ViewSignal& page, heroes::DevilFruitVO& fruit, heroes::HeroVO& hero);
    void showBtnTen(bool ten);

private:
    void refresh();
    void use(int count);
    int held() const;

    ViewSignal& _page;
    engine::Weak<heroes::DevilFruitVO> _fruit;
    engine::Weak<heroes::HeroVO> _hero;
    engine::ProgressBar* _bar;
    engine::TimerId _repeat = 0;
    bool _repeated = false; // the button that is held has already used a fruit
    int _leftToEat = 0;
    bool _usesTen = false;
};

}
