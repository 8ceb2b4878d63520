#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class ProgressBar;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::widgets
{
class RedDot;
}

namespace game::roster
{

// One hero in the list: level and power of a summoned one, the soul stones of any other.
class HerosCell : public ui::UIView
{
public:
    explicit HerosCell(ViewSignal& list); // `list` dispatches the codes of the buttons, with the hero
    void setData(heroes::HeroVO* hero);   // also shows its later changes; null hides the cell

private:
    void onHero(int code, const engine::Payload&);
    void showHero(const heroes::HeroVO& hero);

    engine::Weak<heroes::HeroVO> _hero;
    engine::ProgressBar* _stones;
    widgets::RedDot* _dot;
};

}
