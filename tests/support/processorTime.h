#pragma once
#include <ctime>

// The seconds of processor time that a call takes: a busy machine hardly changes them.
double processorTime(const auto& call)
{
    const clock_t start = clock();
    call();
    return double(clock() - start) / CLOCKS_PER_SEC;
}
