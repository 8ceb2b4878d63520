#pragma once
#include "engine/base/Loop.h"
#include "support/processorTime.h"

#include <gtest/gtest.h>

#include <thread>

// Seconds of processor time after which turnUntil() gives up.
inline double turnTimeout = 10;

// Runs the loop until `come` returns true, or gives up and returns false. For what takes real time, such as a socket, a file or a worker.
// Each iteration moves the loop's clock by `seconds`.
template<class F>
bool turnUntil(engine::Loop& loop, F&& come, double seconds = 0)
{
    if (!testing::Test::HasFailure()) turnTimeout = 10;
    const double end = processorTime() + turnTimeout;
    while (!come()) {
        if (processorTime() > end) {
            turnTimeout /= 2; // so that a failed test soon ends, however often it waits in vain
            return false;
        }
        loop.turn(seconds);
        if (seconds == 0) std::this_thread::yield(); // not while the clock is stepped: on a busy machine it would crawl
    }
    return true;
}
