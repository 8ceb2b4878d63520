#pragma once
#include <algorithm>

namespace game::dream
{

// The floors that the list holds at a time, by their places from 0. It never reaches above the next one to fight.
struct FloorWindow {
    static constexpr int SIZE = 16;
    int start = 0, end = 0; // not included

    static FloorWindow from(int place, int cleared, int floors)
    {
        const int top = std::min(cleared, floors - 1) + 1;
        const int end = std::min(std::min(place < SIZE ? 0 : place, top) + SIZE, top);
        return {std::max(end - SIZE, 0), end};
    }
    bool operator==(const FloorWindow&) const = default;
};

}
