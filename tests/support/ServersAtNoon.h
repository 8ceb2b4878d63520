#pragma once
#include "engine/base/Clock.h"
#include "world/server/Hooks.h"

// It is noon for the servers as a test begins, whatever the hour is here: no day ends meanwhile, and what fills in the course of a day
// is as full as ever. A test that has set their clock before keeps it.
struct ServersAtNoon {
    ServersAtNoon()
    {
        const double ahead = engine::Clock::fromLocal({2026, 12, 14, 1, 12, 0, 0}) - engine::Clock::now();
        if (!world::hooks.now) world::hooks.now = [ahead] { return int64_t(engine::Clock::now() + ahead); };
    }
    ~ServersAtNoon() { world::hooks.now = {}; }
};
