#pragma once
#include "engine/base/Clock.h"
#include "world/server/Hooks.h"

// Starts the servers' clock at noon: no day ends during the test, and whatever fills up in the course of a day is always equally full. If
// the test has already set a clock, that one stays.
struct ServersAtNoon {
    ServersAtNoon()
    {
        const double ahead = engine::Clock::fromLocal({2026, 12, 14, 1, 12, 0, 0}) - engine::Clock::now();
        if (!world::hooks.now) world::hooks.now = [ahead] { return int64_t(engine::Clock::now() + ahead); };
    }
    ~ServersAtNoon() { world::hooks.now = {}; }
};
