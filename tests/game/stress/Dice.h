/*
 * Takes each result from one engine, so an extra draw changes those after it.
 */
#pragma once
#include <iterator>
#include <random>
#include <utility>

namespace stress
{

// Random numbers that a seed repeats with any standard library.
class Dice
{
public:
    explicit Dice(unsigned seed = 0) : _engine(seed) {}

    // The count must not be 0, so among() needs elements; std distributions differ between
    // libraries.
    size_t below(size_t count) { return _engine() % count; }
    bool oneIn(size_t count) { return below(count) == 0; }
    // Stays below 1, as the engine stops at 4294967295.
    double fraction() { return double(_engine()) / 4294967296.; }
    const auto& among(const auto& all) { return std::data(all)[below(std::size(all))]; }
    void shuffle(auto& all)
    {
        for (size_t left = all.size(); left > 1; --left) std::swap(all[left - 1], all[below(left)]);
    }

private:
    std::mt19937 _engine;
};

}
