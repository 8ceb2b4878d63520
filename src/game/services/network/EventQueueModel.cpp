/*
 * Shows queued events one at a time. _shownType is the lock: run() sets it, oneEventComplete()
 * clears it and moves the queue on, and logout empties everything. An event without a listener is
 * completed at once.
 */
#include "game/services/network/EventQueueModel.h"

#include "engine/base/Loop.h"
#include "game/services/network/SessionSignal.h"

namespace game::network
{

using engine::Payload;

void EventQueueModel::initialize()
{
    _session->add(this, &EventQueueModel::onSession);
}

void EventQueueModel::addOneEventToEqueue(EventQueueVO event)
{
    _arrEvent.push_back(std::move(event));
    next();
}

void EventQueueModel::oneEventComplete(int type)
{
    // A late or repeated completion must not end an event of another type.
    if (!_shownType || type != _shownType) return;
    _shownType = 0;
    next();
}

// An event may be over before run() returns: then this loop, not a nested one, goes on with the next.
void EventQueueModel::next()
{
    if (_advancing) return;
    _advancing = true;
    while (!_shownType && !_arrEvent.empty()) {
        const EventQueueVO event = std::move(_arrEvent.front());
        _arrEvent.pop_front();
        run(event);
    }
    _advancing = false;
}

void EventQueueModel::run(const EventQueueVO& event)
{
    switch (event.type) {
    case EventQueueVO::TYPE_SUMMON_HERO_EFFECT:
        // Set before the delay, so that no other event starts during the 100 ms.
        _shownType = event.type;
        _summon = after(engine::Milliseconds(100),
                        [this, hero = event.obj] { show(EventQueueSignal::TYPE_SHOW_HERO_SUMMON_EFFECT, hero.get()); });
        return;
    case EventQueueVO::TYPE_OFFLINE_BATTLE: _shownType = event.type; return show(EventQueueSignal::TYPE_SHOW_OFFLINE_BATTLE, true);
    case EventQueueVO::TYPE_BULLETIN_BOARD: _shownType = event.type; return show(EventQueueSignal::TYPE_SHOW_BULLETIN_BOARD, true);
    }
}

void EventQueueModel::show(int code, const Payload& payload)
{
    // Remembered because a listener may complete the event during the dispatch, which clears
    // _shownType.
    const int event = _shownType;
    bool shown = false;
    engine::Loop::current().guard("queued event", [&] {
        _signal->dispatch(code, payload);
        // Stays false if the dispatch throws, so a failed event is completed too.
        shown = _signal->hasListeners();
    });
    if (!shown) oneEventComplete(event); // or else it would hold up the others for good
}

void EventQueueModel::onSession(int code, const Payload&)
{
    if (code != SessionSignal::TYPE_LOGOUT) return;
    _arrEvent.clear();
    _shownType = 0;
    // Otherwise a summon still waiting for its delay would be shown after the logout.
    stop(_summon);
}

}
