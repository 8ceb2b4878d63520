/*
 * Answers questions about time and chance from a replaceable set of functions, and falls back to
 * the device for each function that is empty. Conversions to and from local time both take their
 * offset from zone(), so a replaced zone acts in both directions. uptime() reads the system's boot
 * clock directly and is not affected by replace().
 */
#include "engine/base/Clock.h"

#include <chrono>
#include <ctime>
#include <random>

namespace engine
{

static int deviceZone(double milliseconds)
{
    const time_t seconds = time_t(milliseconds / 1000);
    tm local{};
    localtime_r(&seconds, &local);
    return int(local.tm_gmtoff);
}

static double deviceRandom()
{
    static std::mt19937_64 engine(std::random_device{}());
    // Keeps the top 53 bits, as many as a double holds exactly, and scales them by 2^-53. The
    // largest result is 1 - 2^-53, so 1 is never reached.
    return double(engine() >> 11) * 0x1p-53;
}

static double deviceNow()
{
    using namespace std::chrono;
    return double(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
}

static Clock::Sources theSources;

Clock::Sources Clock::replace(Sources sources)
{
    std::swap(theSources, sources);
    return sources;
}

double Clock::now()
{
    return theSources.now ? theSources.now() : deviceNow();
}

double Clock::uptime()
{
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

double Clock::random()
{
    return theSources.random ? theSources.random() : deviceRandom();
}

int Clock::random(int count)
{
    return count < 1 ? 0 : int(random() * count);
}

static int zone(double milliseconds)
{
    return theSources.zoneSeconds ? theSources.zoneSeconds(milliseconds) : deviceZone(milliseconds);
}

LocalTime Clock::local(double milliseconds)
{
    // floor() and not a plain cast, which rounds towards zero: -1 ms belongs to second -1, not to
    // second 0. With the offset added, gmtime_r() yields local fields.
    const time_t seconds = time_t(std::floor(milliseconds / 1000)) + zone(milliseconds);
    tm t{};
    gmtime_r(&seconds, &t);
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_wday, t.tm_hour, t.tm_min, t.tm_sec};
}

double Clock::fromLocal(const LocalTime& time)
{
    tm t{};
    t.tm_year = time.year - 1900;
    t.tm_mon = time.month - 1;
    t.tm_mday = time.day;
    t.tm_hour = time.hour;
    t.tm_min = time.minute;
    t.tm_sec = time.second;
    const double asIfUtc = double(timegm(&t)) * 1000;
    // Example: the offset goes from +1 h to +2 h at 01:00 UTC, and the local time is 01:30. Looked
    // up at 01:30 UTC the offset is +2 h, so the guess is 23:30; there it is +1 h, which gives the
    // right 00:30.
    const double guess = asIfUtc - zone(asIfUtc) * 1000.0;
    return asIfUtc - zone(guess) * 1000.0; // not zone(asIfUtc): near the start or end of summer time it may be an hour off
}

}
