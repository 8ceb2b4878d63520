#pragma once
#include "engine/base/Loop.h"

namespace game::widgets
{

// Quick taps on a list are all meant for the row that the first one hit. If that row leaves, the next one moves up beneath the finger.
class QuickTaps
{
public:
    void add(int row) // by its id; 0 if the list has changed by itself
    {
        constexpr double PAUSE = 0.45; // seconds; whoever taps later has seen what is there
        const double now = engine::Loop::current().time();
        if (now - _last >= PAUSE) _row = row;
        _last = now;
    }
    bool areFor(int row) const { return _row == row; }

private:
    int _row = 0;
    double _last = -1; // when add() was last called
};

}
