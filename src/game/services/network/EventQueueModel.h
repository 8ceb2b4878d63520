#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

#include <deque>

namespace game::network
{

class SessionSignal;

// Something that covers the screen until the player dismisses it or its time is over.
struct EventQueueVO {
    enum Type : int { TYPE_SUMMON_HERO_EFFECT = 1, TYPE_OFFLINE_BATTLE, TYPE_BULLETIN_BOARD };
    int type = 0;
    engine::KeptPayload obj; // the summoned hero
};

// Asks for a queued event to be shown. The listener must call EventQueueModel::oneEventComplete() when the event has ended, or at once if
// it cannot show it.
class EventQueueSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_HERO_SUMMON_EFFECT = engine::codesOf("EventQueueSignal"), // payload: the hero
        TYPE_HIDE_HERO_SUMMON_EFFECT,
        TYPE_SHOW_OFFLINE_BATTLE,
        TYPE_SHOW_BULLETIN_BOARD,
    };
};

// Queues events: each is shown when the one before it is over.
class EventQueueModel : public engine::Listener
{
public:
    void initialize();

    void addOneEventToEqueue(EventQueueVO event);
    void oneEventComplete(int type); // ignored unless an event of this type is being shown
    int state() const { return _shownType ? 1 : 0; }

private:
    void next();
    void run(const EventQueueVO& event);
    void show(int code, const engine::Payload& payload);
    void onSession(int code, const engine::Payload&);

    engine::Inject<EventQueueSignal> _signal;
    engine::Inject<SessionSignal> _session;
    std::deque<EventQueueVO> _arrEvent;
    int _shownType = 0; // of the event on the screen; 0: none
    bool _advancing = false;
    engine::TimerId _summon = 0;
};

}
