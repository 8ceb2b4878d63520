#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

namespace game::network
{

class GatewayReqSignal;
class SessionSignal;

// What the server clock announces. The payload is its time in milliseconds, where nothing else is said.
class ServerTimeSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_TIME_INITED = engine::codesOf("ServerTimeSignal"), // once, without a payload, before any other
        TYPE_TIME_SECONDS,                                      // every second; only once if several have passed together
        TYPE_TIME_MINUTE,
        TYPE_TIME_HOUR,
        TYPE_TIME_DAY,
        TYPE_TIME_SKILL_POINT, // the seconds left until the next skill point
        TYPE_RECHARGE_DEAD_LINE,
    };
};

// The server's clock: set by its pushes, moved on by frame time. Countdowns and opening hours go by it.
class ServerTimeModel : public engine::Listener
{
public:
    ServerTimeModel();
    void initialize();

    double svrTime = 0; // milliseconds; 0 before the server has told its time

    // The server's time in milliseconds, which moves on once a second; engine::Clock::local() turns it into a date and time of day. Until
    // the server has told its time, this is the device's time at the start of the program.
    double date() const { return _date; }
    int passed() const { return _passed; } // how many seconds the latest TYPE_TIME_SECONDS stands for
    int secondsToSkillPoint() const { return _skillPointInterval; } // 0 if none is due

    void syncServerTime(double milliseconds);
    void copyrightTime(double milliseconds);             // how long the player has played; shows a notice at each full hour up to five
    void setRestSkillPointInterval(double milliseconds); // until the next skill point

private:
    void advanceTime(double seconds);
    void announce();

    engine::Inject<ServerTimeSignal> _signal;
    engine::Inject<GatewayReqSignal> _requests;
    engine::Inject<SessionSignal> _session;
    double _date;
    double _elapsed = 0; // milliseconds not yet counted as a second
    int _passed = 0;
    int _minute = -1, _hour = -1, _day = -1; // last announced
    int _skillPointInterval = 0;             // seconds
    int _secondsToEcho = 1;
    bool _started = false;
    bool _synced = false;                // the server has sent its time on this connection
    std::array<bool, 5> _noticesShown{}; // by hours
};

}
