/*
 * Ties a tab to the hero on show by two listeners, one on the tab's signal and one on the
 * roster's. Both read heroCurrShow afresh at each event, so no hero is stored here.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/core/ViewSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::herogear
{

// Base of the tabs' mediators: it gives the tab the hero on show, and passes on what is pressed while there is one.
template<class Tab>
class GearMediator : public engine::Mediator<Tab>
{
public:
    void initialize() override
    {
        // A tab that has just been added gets the current hero even if that is null. Later codes
        // reach onView() only with a hero, hence its reference parameter.
        this->view->signal.add(this, [this](int code, const engine::Payload& payload) {
            heroes::HeroVO* hero = _heroes->heroCurrShow.get();
            if (code == ViewSignal::TYPE_ADDED_TO_STAGE) return this->view->updateData(hero);
            if (hero) onView(*hero, code, payload);
        });
        // The tab changes heroes before onRoster() runs, so a subclass reacting to the same code
        // already finds the new one there.
        _roster->add(this, [this](int code, const engine::Payload&) {
            if (code == heroes::HerosSignal::TYPE_SHOW_HERO_CHANGE) this->view->updateData(_heroes->heroCurrShow.get());
            onRoster(code);
        });
    }

protected:
    virtual void onView(heroes::HeroVO& hero, int code, const engine::Payload& payload) = 0;
    virtual void onRoster(int /*code*/) {}

    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;

private:
    engine::Inject<heroes::HerosSignal> _roster;
};

}
