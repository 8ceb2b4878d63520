#pragma once
#include "engine/base/Loop.h"

namespace game::widgets
{

// Quick taps on a list all count for the row that the first tap has hit: if that row goes, the next row moves up beneath the finger.
class QuickTaps
{
public:
    void add(int64_t row) // the id of the tapped row; 0: no tap, but the list has changed
    {
        constexpr double PAUSE = 0.45; // seconds; whoever taps later has seen what is there
        const double now = engine::Loop::current().time();
        if (now - _last >= PAUSE) _row = row;
        _last = now;
    }
    bool areFor(int64_t row) const { return _row == row; }

private:
    int64_t _row = 0;
    double _last = -1; // when add() was last called
};

}
