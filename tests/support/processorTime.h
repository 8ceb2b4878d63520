#pragma once
#include <ctime>

// The processor time that this thread has used, in seconds. On a busy machine it passes more slowly, as everything else does.
inline double processorTime()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// How much of it a call takes.
double processorTime(const auto& call)
{
    const double start = processorTime();
    call();
    return processorTime() - start;
}
