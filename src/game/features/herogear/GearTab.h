#pragma once
#include "game/toolkit/pages/HeroPage.h"

namespace game::herogear
{

// Base of the tabs that open popups, one at a time.
class GearTab : public pages::HeroPage
{
public:
    void closePopup() { remove(_popup.get()); }

protected:
    // Replaces the popup that is open. The tab passes on what the new one raises, but closes it at TYPE_BTN_CLOSE.
    template<class P>
    P* openPopup()
    {
        closePopup();
        P* made = make<P>();
        made->setSize(width(), height());
        made->signal.add(this, [this](int code, const engine::Payload& payload) {
            if (code == ViewSignal::TYPE_BTN_CLOSE)
                closePopup();
            else
                signal.dispatch(code, payload);
        });
        _popup = made;
        return made;
    }
    ui::UIView* popup() const { return _popup.get(); }

private:
    engine::Weak<ui::UIView> _popup;
};

}
