/*
 * Keeps a page filled with the hero in heroCurrShow. Being added to the stage and
 * TYPE_SHOW_HERO_CHANGE both lead to show(), which passes the hero to the view and then calls
 * shown(). Derived classes react through the hooks, which run after the page has been filled.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/core/ViewSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::pages
{

// Base of the tabs' mediators: fills the page with the hero in training, and again when the player chooses another.
template<class Page>
class HeroPageMediator : public engine::Mediator<Page>
{
public:
    // A derived class that overrides this has to call it too, or the page no longer follows the
    // choice of hero.
    void initialize() override
    {
        _signal->add(this, [this](int code, const engine::Payload& payload) {
            if (code == heroes::HerosSignal::TYPE_SHOW_HERO_CHANGE) show();
            onRoster(code, payload);
        });
    }

protected:
    virtual void onView(int code, const engine::Payload& payload, heroes::HeroVO& hero) = 0;
    virtual void shown(heroes::HeroVO&) {}
    virtual void onRoster(int /*code*/, const engine::Payload&) {} // the events of HerosSignal
    void stepDone() { _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); }
    void stepWaits() { _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING); } // blocks touches until the next step

    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<heroes::HerosSignal> _signal;
    engine::Inject<network::GatewayReqSignal> _requests;

private:
    // Final, so derived classes implement the overload with a hero. That one is skipped while no
    // hero is current, which is why it can take a reference.
    void onView(int code, const engine::Payload& payload) final
    {
        if (code == ViewSignal::TYPE_ADDED_TO_STAGE) show();
        if (_heroes->heroCurrShow) onView(code, payload, *_heroes->heroCurrShow);
    }
    void show()
    {
        if (!_heroes->heroCurrShow) return;
        this->view->initData(*_heroes->heroCurrShow);
        shown(*_heroes->heroCurrShow);
    }

    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
