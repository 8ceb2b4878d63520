#pragma once
#include "engine/base/Loop.h"

#include <chrono>
#include <thread>

// Turns the loop until something real (a socket, a file, a worker) has come, a minute at most. The loop's own clock
// stands still meanwhile unless told otherwise.
template<class F>
bool turnUntil(engine::Loop& loop, F&& come, double seconds = 0)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!come()) {
        if (std::chrono::steady_clock::now() > end) return false;
        loop.turn(seconds);
        if (seconds == 0) std::this_thread::yield(); // on a busy machine stepped time would crawl
    }
    return true;
}
