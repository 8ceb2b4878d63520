#pragma once
#include <functional>

namespace engine
{

// The time of day, in a zone. `month` and `day` count from 1; `weekday` 0 is Sunday.
struct LocalTime {
    int year, month, day, weekday, hour, minute, second;
};

// Where the program takes the date, the time zone and chance from. A test hands in its own.
class Clock
{
public:
    static double now();    // milliseconds since the epoch, whole
    static double uptime(); // seconds since the device was started, those included for which it slept
    static LocalTime local(double milliseconds);
    static double fromLocal(const LocalTime& time); // the weekday is not read
    static double random();                         // at least 0, below 1
    static int random(int count);                   // 0 to count - 1; 0 where count is below 1

    struct Sources {
        std::function<double()> now;
        std::function<int(double milliseconds)> zoneSeconds; // east of Greenwich
        std::function<double()> random;
    };
    static Sources replace(Sources sources); // gives those before; empty ones stand for the device's own
};

}
