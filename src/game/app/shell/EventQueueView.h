#pragma once
#include "game/services/core/ViewSignal.h"
#include "game/services/network/EventQueueModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::heroes
{
class HeroVO;
}

namespace game::network
{
class SessionSignal;
}

namespace game::shell
{

// Stands above the whole game and shows the card of a hero who has just been summoned. Otherwise it is empty.
class EventQueueView : public engine::Container
{
public:
    void showHeroSummonEffect(const heroes::HeroVO& hero);
    void hideHeroSummonEffect();

    ViewSignal signal;
};

// Shows the events that the queue asks for, and reports their end to it.
class EventQueueMediator : public engine::Mediator<EventQueueView>
{
public:
    void initialize() override;

private:
    void onSession(int code, const engine::Payload&);
    void onQueue(int code, const engine::Payload& payload);
    void showCard(const heroes::HeroVO* hero);
    void hideCard();
    void openPanel(int event, ui::UILayerSignal::Code code);
    void onPanelChange();

    engine::Inject<network::EventQueueSignal> _signal;
    engine::Inject<network::EventQueueModel> _queue;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::TimerId _heroSummonEffectTimeout = 0; // runs while a card shows
    const ui::PanelRow* _panel = nullptr;         // the panel of the current event; null if it has none
    int _event = 0;
};

}
