/*
 * Shows what the event queue asks for, either a hero card or a panel, and tells the queue when it
 * is over. A card ends by a tap or by its timer, both through hideCard(). A panel ends when its
 * navigator no longer has it as the active screen. The mediator holds the state: the timer id
 * stands for a card on show, and _panel for a panel whose end is still to be reported.
 */
#include "game/app/shell/EventQueueView.h"

#include "engine/display/Image.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/ui/UILayerView.h"
#include "game/toolkit/widgets/HeroFace.h"

namespace game::shell
{

using namespace engine;
using network::EventQueueSignal;
using network::EventQueueVO;
using ui::UILayerSignal;

void EventQueueView::showHeroSummonEffect(const heroes::HeroVO& hero)
{
    // Takes away an earlier card, so that there is one at most.
    hideHeroSummonEffect();
    auto* screen = make<ui::UILayerScreen>(); // a panel of its own, so that a quick tap meant for the panel beneath does not close the card
    screen->setBackground(shade(.65f));

    auto* card = screen->make<Container>();
    card->setName("heroSummon");
    card->setTouchedAsOne(true);
    auto* face = card->make<widgets::HeroFace>();
    face->setScale(.75f);
    face->updateData(hero);
    // Measured with the face's scale, as the card's pivot is in the card's own coordinates. The
    // pivot is the middle, so the card grows from there.
    const float width = face->width() * face->scaleX(), height = face->height() * face->scaleY();
    card->setPivot(width / 2, height / 2);
    // Sits a little above the centre, with 0.309 of the free height over the card. On a stage 640
    // high, a card of 400 leaves 240 free, so its top would be at about 74.
    card->move(Stage::WIDTH / 2, height / 2 + .618f * (Stage::HEIGHT - height) / 2);
    card->setScale(0);
    card->after(Milliseconds(100), [card] { ui::TweenMgr::heroSummon(*card); });
    card->touched.add(this, [this](const Touch& touch) {
        if (touch.released()) signal.dispatch(ViewSignal::TYPE_HIDE_HERO_SUMMON_EFFECT);
    });
}

void EventQueueView::hideHeroSummonEffect()
{
    removeAll();
}

void EventQueueMediator::initialize()
{
    _signal->add(this, &EventQueueMediator::onQueue);
    _session->add(this, &EventQueueMediator::onSession);
    view->signal.add(this, [this](int code, const Payload&) {
        if (code == ViewSignal::TYPE_HIDE_HERO_SUMMON_EFFECT) hideCard();
    });
}

void EventQueueMediator::onSession(int code, const Payload&)
{
    if (code != network::SessionSignal::TYPE_LOGOUT) return; // the queue forgets its events by itself
    // Stopped so that the timer does not later end a card that is already gone. Nothing is
    // reported to the queue here.
    stop(_heroSummonEffectTimeout);
    view->hideHeroSummonEffect();
}

void EventQueueMediator::onQueue(int code, const Payload& payload)
{
    switch (code) {
    case EventQueueSignal::TYPE_SHOW_HERO_SUMMON_EFFECT: return showCard(payload.as<heroes::HeroVO>());
    case EventQueueSignal::TYPE_SHOW_OFFLINE_BATTLE:
        return openPanel(EventQueueVO::TYPE_OFFLINE_BATTLE, UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE);
    case EventQueueSignal::TYPE_SHOW_BULLETIN_BOARD:
        return openPanel(EventQueueVO::TYPE_BULLETIN_BOARD, UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
    }
}

void EventQueueMediator::showCard(const heroes::HeroVO* hero)
{
    if (!hero) return _queue->oneEventComplete(EventQueueVO::TYPE_SUMMON_HERO_EFFECT); // the hero no longer exists
    view->showHeroSummonEffect(*hero);
    _heroSummonEffectTimeout = after(Milliseconds(5000), &EventQueueMediator::hideCard);
}

void EventQueueMediator::hideCard()
{
    if (!_heroSummonEffectTimeout) return;
    stop(_heroSummonEffectTimeout);
    view->hideHeroSummonEffect();
    // The tutorial moves on shortly after the card has gone, while the queue hears of the end at
    // once.
    after(Milliseconds(200), [this] { _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); });
    _queue->oneEventComplete(EventQueueVO::TYPE_SUMMON_HERO_EFFECT);
}

// The event ends when its panel closes, whoever closes it. If the host refuses the panel, the event ends at once.
void EventQueueMediator::openPanel(int event, UILayerSignal::Code code)
{
    // Both are set before the panel is opened, because a handler added for an earlier event may
    // call onPanelChange() during open().
    _event = event;
    _panel = ui::PanelRow::find(code);
    _panels->open(code);
    if (auto* host = dynamic_cast<ui::UILayerView*>(view->parent()))
        host->navigator(_panel->navigator).changed.add(this, &EventQueueMediator::onPanelChange);
    onPanelChange();
}

void EventQueueMediator::onPanelChange()
{
    const auto* host = dynamic_cast<ui::UILayerView*>(view->parent());
    // Without a pending panel, changes of the navigator mean nothing here. With one, the event
    // lasts as long as that panel is active; if there is no host, it counts as closed.
    if (!_panel || (host && host->navigator(_panel->navigator).activeId() == _panel->id)) return;
    // Cleared at once, so that another change does not report the same event twice. The timer
    // takes a copy of _event, which a new event may overwrite before it runs.
    _panel = nullptr;
    after(Milliseconds(0), [this, event = _event] { _queue->oneEventComplete(event); }); // the next panel must not open while all close
}

}
