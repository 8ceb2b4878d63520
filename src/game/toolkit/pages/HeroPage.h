#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::heroes
{
class HeroVO;
}
namespace game::widgets
{
class HeroSkinFrame;
class PowerDigits;
class SuccessEffect;
}

namespace game::pages
{

// Base of the training's tabs: the power, a help text and, if the document has a control "heroSkin", the hero's card. Without a hero
// nothing shows.
class HeroPage : public ui::UILayerScreen
{
public:
    void initData(heroes::HeroVO& hero); // shows this hero from now on
    void showUpgradeSuccess(const heroes::HeroVO* of);

protected:
    void buildPage(const std::string& layout, std::string_view powerBox, int helpRow, std::string_view successBox = {});
    virtual void showHero(heroes::HeroVO& hero) = 0;
    virtual void heroChanged(heroes::HeroVO&, int /*code*/) {}
    heroes::HeroVO* shownHero() const { return _hero.get(); }

private:
    void onHero(int code, const engine::Payload&);

    engine::Weak<heroes::HeroVO> _hero;
    widgets::HeroSkinFrame* _card = nullptr;
    widgets::PowerDigits* _power = nullptr;
    widgets::SuccessEffect* _success = nullptr;
};

}
