#pragma once
#include <algorithm>

namespace game::dream
{

// Which floors the list holds, as indexes from 0. The next floor to fight is the highest that it can hold.
struct FloorWindow {
    static constexpr int SIZE = 16;
    int start = 0, end = 0; // `end` is not included

    static FloorWindow from(int place, int cleared, int floors)
    {
        const int top = std::min(cleared, floors - 1) + 1;
        const int end = std::min(std::clamp(place, 0, top) + SIZE, top);
        return {std::max(end - SIZE, 0), end};
    }
    bool operator==(const FloorWindow&) const = default;
};

}
