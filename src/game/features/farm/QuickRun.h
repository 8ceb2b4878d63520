#pragma once
#include <cstdint>

namespace game::tables
{
struct StcQuicklyFightModel;
}

namespace game::farm
{

// What a quick run of the farm costs and gives.
struct QuickRun {
    int price; // diamonds
    int hours;

    static QuickRun of(int64_t ordinal, tables::StcQuicklyFightModel& table); // `ordinal`: which run of the day, from 1
};

}
