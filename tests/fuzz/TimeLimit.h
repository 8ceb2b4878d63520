#pragma once
#include <cstdio>
#include <cstdlib>
#include <ctime>

// Ends the program if an input takes longer than its size explains. Make one where an input begins. Processor time counts, so that a busy
// machine changes nothing.
class TimeLimit
{
public:
    explicit TimeLimit(size_t size) : _size(size) {}
    ~TimeLimit()
    {
        const double seconds = double(std::clock() - _start) / CLOCKS_PER_SEC, most = 2 + double(_size) * 20e-6;
        if (seconds < most) return;
        std::fprintf(stderr, "%zu bytes took %.1f s of processor time, and may take %.1f s\n", _size, seconds, most);
        std::abort();
    }

private:
    const size_t _size;
    const std::clock_t _start = std::clock();
};
