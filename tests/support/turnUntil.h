#pragma once
#include "engine/base/Loop.h"

#include <chrono>
#include <thread>

// Runs the loop until `come` returns true, for a minute at most. For what takes real time, such as a socket, a file or a worker. Each
// iteration moves the loop's clock by `seconds`.
template<class F>
bool turnUntil(engine::Loop& loop, F&& come, double seconds = 0)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!come()) {
        if (std::chrono::steady_clock::now() > end) return false;
        loop.turn(seconds);
        if (seconds == 0) std::this_thread::yield(); // not while the clock is stepped: on a busy machine it would crawl
    }
    return true;
}
