#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::heroes
{
class HeroVO;
}
namespace game::widgets
{
class PowerDigits;
}

namespace game::herogear
{

// Base of the four tabs of a hero's gear: each shows one hero with its power, and at most one popup.
class GearTab : public ui::UILayerScreen
{
public:
    void updateData(heroes::HeroVO* hero); // follows it from now on; without one the tab keeps what it shows
    void closePopup() { remove(_popup.get()); }

protected:
    void buildTab(const char* layout, int helpRow, const char* powerBox);
    virtual void showHero(heroes::HeroVO& hero) = 0;
    virtual void onHero(heroes::HeroVO& hero, int code) = 0; // a code of VOSignal
    heroes::HeroVO* hero() const;

    // In place of the one before. What it raises, the tab raises.
    template<class P>
    P* openPopup()
    {
        return static_cast<P*>(open(std::make_unique<P>()));
    }
    ui::UIView* popup() const { return _popup.get(); }

private:
    ui::UIView* open(std::unique_ptr<ui::UIView> made);

    engine::Weak<heroes::HeroVO> _hero;
    engine::Weak<ui::UIView> _popup;
    widgets::PowerDigits* _power = nullptr;
};

}
