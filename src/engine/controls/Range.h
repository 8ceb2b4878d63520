#pragma once
#include <algorithm>

namespace engine
{

// A value between two bounds, as bars and sliders show it.
struct Range {
    double lowest = 0, highest = 1, value = 0;

    bool set(double to) // true if `value` has changed; NaN is ignored
    {
        const double before = value;
        if (to == to) value = std::clamp(to, lowest, std::max(lowest, highest));
        return value != before;
    }
    float part() const { return highest > lowest ? float((value - lowest) / (highest - lowest)) : 0; }
};

}
