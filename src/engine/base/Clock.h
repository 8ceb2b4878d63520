#pragma once
#include <functional>

namespace engine
{

// A date and time of day in the local time zone. `month` and `day` count from 1; `weekday` 0 is Sunday.
struct LocalTime {
    int year, month, day, weekday, hour, minute, second;
};

// The program's source of the date, the time zone and random numbers. A test replaces them.
class Clock
{
public:
    static double now();    // whole milliseconds since the epoch
    static double uptime(); // seconds since the device was started, including the time for which it slept
    static LocalTime local(double milliseconds);
    static double fromLocal(const LocalTime& time); // milliseconds since the epoch; ignores `weekday`
    static double random();                         // at least 0, below 1
    static int random(int count);                   // 0 to count - 1; 0 if count is below 1

    struct Sources {
        std::function<double()> now;
        std::function<int(double milliseconds)> zoneSeconds; // offset from UTC, positive to the east
        std::function<double()> random;
    };
    static Sources replace(Sources sources); // returns the previous ones; an empty function stands for the device's own
};

}
